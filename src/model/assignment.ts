/**
 * The cheapest way to give every row a column of its own (the Hungarian method): for each row the index of its
 * column. Among equal costs the first column wins.
 */
export function solveAssignment(costs: readonly ArrayLike<number>[]): number[] {
  const rows = costs.length;
  const columns = costs[0]?.length ?? 0;
  // rows and columns count from 1; column 0 is where each search starts
  if (lists.length <= Math.max(rows, columns)) lists = newLists(Math.max(rows, columns) + 1);
  const { rowPotential, columnPotential, rowOf, cameFrom, slack, visited } = lists;
  rowPotential.fill(0);
  columnPotential.fill(0);
  rowOf.fill(0);

  for (let row = 1; row <= rows; row++) {
    rowOf[0] = row;
    slack.fill(Infinity);
    visited.fill(0);
    let column = 0;
    while (rowOf[column] !== 0) {
      visited[column] = 1;
      const current = rowOf[column]!;
      let delta = Infinity;
      let next = 0;
      for (let j = 1; j <= columns; j++) {
        if (visited[j]) continue;
        const cost = costs[current - 1]![j - 1]! - rowPotential[current]! - columnPotential[j]!;
        if (cost < slack[j]!) {
          slack[j] = cost;
          cameFrom[j] = column;
        }
        if (slack[j]! < delta) {
          delta = slack[j]!;
          next = j;
        }
      }
      if (next === 0) throw new RangeError(`No column is left for row ${row} of ${rows}`);
      for (let j = 0; j <= columns; j++) {
        if (visited[j]) {
          rowPotential[rowOf[j]!]! += delta;
          columnPotential[j]! -= delta;
        } else {
          slack[j]! -= delta;
        }
      }
      column = next;
    }
    while (column !== 0) {
      const previous = cameFrom[column]!;
      rowOf[column] = rowOf[previous]!;
      column = previous;
    }
  }

  const columnOf = new Array<number>(rows).fill(-1);
  for (let j = 1; j <= columns; j++) if (rowOf[j]) columnOf[rowOf[j]! - 1] = j - 1;
  return columnOf;
}

/** Used by every call in turn: to make them takes as long as the search. */
let lists = newLists(40);

function newLists(length: number) {
  return {
    length,
    rowPotential: new Float64Array(length),
    columnPotential: new Float64Array(length),
    rowOf: new Int32Array(length),
    cameFrom: new Int32Array(length),
    slack: new Float64Array(length),
    visited: new Uint8Array(length),
  };
}

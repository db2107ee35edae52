/*
 * Sets up a build with relative asset paths, not tied to the server's root.
 */
import { defineConfig } from "vite";

export default defineConfig({
  base: "./",
  build: {
    target: ["chrome112", "safari16.5"],
    assetsInlineLimit: 0,
    reportCompressedSize: false,
    chunkSizeWarningLimit: 900,
  },
});

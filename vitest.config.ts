import { resolve } from "node:path"
import react from "@vitejs/plugin-react"
import { defineConfig } from "vitest/config"
import { letterOutlines } from "./tools/letter-outlines.ts"

const root = import.meta.dirname

export default defineConfig({
    plugins: [react(), letterOutlines()],
    resolve: {
        alias: {
            "@": resolve(root, "web-quorel"),
            electron: resolve(root, "stand-in/desktop/api.ts"),
        },
    },
    define: { __CAST_ENABLED__: false },
    test: {
        reporters: ["default", "./test/count-reporter.ts"],
        // Timeouts that only hanging tests should reach. They're long, because tests take many times longer on a busy
        // machine.
        testTimeout: 180_000,
        hookTimeout: 180_000,
        projects: [
            {
                extends: true,
                test: {
                    name: "page",
                    environment: "happy-dom",
                    include: ["{web-quorel,stand-in/native-player/page}/**/*.test.{ts,tsx}"],
                    setupFiles: ["test/page-setup.ts"],
                },
            },
            {
                extends: true,
                test: {
                    name: "node",
                    environment: "node",
                    include: ["{main,src,stand-in,tools}/**/*.test.ts"],
                    exclude: ["stand-in/native-player/page/**"],
                },
            },
            {
                // These tests use the result of `vite build`.
                extends: true,
                test: {
                    name: "application",
                    environment: "node",
                    include: ["test/**/*.test.ts"],
                    globalSetup: ["test/provide-chromium.ts"],
                },
            },
        ],
    },
})

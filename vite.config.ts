import { basename, dirname, join, resolve } from "node:path"
import tailwindcss from "@tailwindcss/vite"
import react from "@vitejs/plugin-react"
import { defineConfig, type Plugin } from "vite"
import { assembleApplication } from "./tools/assemble-application.ts"
import { firstPageScripts } from "./tools/first-page-scripts.ts"
import { letterOutlines } from "./tools/letter-outlines.ts"
import { removeStaleFiles } from "./tools/remove-stale-files.ts"

const root = import.meta.dirname
/** `QUOREL_BUILD` sets another folder, so that a second build doesn't overwrite the one that is running. */
const buildFolder = resolve(root, process.env.QUOREL_BUILD ?? "dist")
const applicationFolder = join(buildFolder, "application")

/** `main/content-protocol.ts` sends the same headers. */
const isolationHeaders = {
    "Cross-Origin-Opener-Policy": "same-origin",
    "Cross-Origin-Embedder-Policy": "credentialless",
    "Content-Security-Policy": "frame-ancestors 'none'",
}

/** Bundles only Zod's English error messages. Those for all languages would make up much of a form's code. */
const englishSchemaMessages: Plugin = {
    name: "english-schema-messages",
    enforce: "pre",
    resolveId(source, importer) {
        if (!importer?.includes("/node_modules/zod/") || !source.endsWith("/locales/index.js")) return
        return this.resolve("zod/v4/locales/en.js", importer)
    },
}

/** Modules that can't be bundled: Electron, and koffi because of its native binary. */
const EXTERNAL = ["electron", "koffi"]

/**
 * Bundles a script and all its imports except `EXTERNAL` into one file, for Node, a preload script or the cast receiver
 * page.
 */
function program(source: string, output: string, target = "node20", license?: { fileName: string }) {
    return {
        consumer: "server" as const,
        resolve: { noExternal: true as const, external: EXTERNAL },
        build: {
            outDir: dirname(output),
            emptyOutDir: false,
            copyPublicDir: false,
            license,
            target,
            rolldownOptions: {
                input: resolve(root, source),
                external: EXTERNAL,
                output: {
                    format: output.endsWith(".cjs") ? ("cjs" as const) : ("es" as const),
                    entryFileNames: basename(output),
                    codeSplitting: false,
                },
            },
        },
    }
}

export default defineConfig({
    root: resolve(root, "web-quorel"),
    plugins: [react(), tailwindcss(), englishSchemaMessages, letterOutlines(), firstPageScripts],
    resolve: {
        alias: {
            "@": resolve(root, "web-quorel"),
            // jassub imports this polyfill for old browsers. It's left out, because its license would apply to the
            // whole client.
            "rvfc-polyfill": resolve(root, "tools/empty-module.ts"),
        },
    },
    define: { __CAST_ENABLED__: false },
    build: { rolldownOptions: { checks: { pluginTimings: false } } },
    worker: {
        rolldownOptions: {
            output: {
                // The PGS renderer's worker has a fixed URL. libass's workers change with their library, so their URLs
                // contain a hash.
                entryFileNames: ({ name }) =>
                    name === "pgs-renderer.worker" ? "[name].js" : "assets/[name]-[hash].js",
            },
        },
    },
    server: { host: "127.0.0.1", port: 43210, strictPort: true, headers: isolationHeaders },
    environments: {
        client: {
            build: {
                outDir: join(applicationFolder, "web-quorel"),
                emptyOutDir: false,
                license: { fileName: "licenses/libraries.md" },
                target: "chrome140",
                // Allow large files: all of Anime4K's shaders are in one file, which is only read from the local disk
                // when needed.
                chunkSizeWarningLimit: 4000,
            },
        },
        main: program("main/main.ts", join(applicationFolder, "main.cjs"), "node20", { fileName: "libraries.md" }),
        bridge: program("src/bridge.ts", join(applicationFolder, "bridge.cjs")),
        crashBridge: program("src/crash-bridge.ts", join(applicationFolder, "crash-bridge.cjs")),
        castReceiver: program("src/cast/receiver/main.ts", join(buildFolder, "cast-receiver/receiver.js"), "chrome90"),
        castSubtitleWorker: program(
            "node_modules/jassub/dist/worker/worker.js",
            join(buildFolder, "cast-receiver/jassub-worker.js"),
            "chrome90",
        ),
        desktopStandIn: program("stand-in/desktop/electron.ts", join(buildFolder, "stand-in/desktop/electron.cjs")),
        desktopStandInPage: program("stand-in/desktop/page/page.ts", join(buildFolder, "stand-in/desktop/page.cjs")),
        serverStandIn: program("stand-in/server/main.ts", join(buildFolder, "stand-in/server/tovarin-server.cjs")),
        nativePlayerStandIn: program(
            "stand-in/native-player/main.ts",
            join(buildFolder, "stand-in/native-player/main.cjs"),
        ),
        nativePlayerBridgeStandIn: program(
            "stand-in/native-player/page/bridge.ts",
            join(buildFolder, "stand-in/native-player/bridge.cjs"),
        ),
        nativePlayerEngineStandIn: program(
            "stand-in/native-player/engine/main.ts",
            join(buildFolder, "stand-in/native-player/engine.cjs"),
        ),
        fakeNativePlayer: program(
            "stand-in/native-player/fake/main.ts",
            join(buildFolder, "stand-in/fake-native-player/main.cjs"),
        ),
        fakeNativePlayerBridge: program(
            "stand-in/native-player/page/fake/bridge.ts",
            join(buildFolder, "stand-in/fake-native-player/bridge.cjs"),
        ),
        start: program("tools/start.ts", join(buildFolder, "tools/start.mjs")),
        dev: program("tools/dev.ts", join(buildFolder, "tools/dev.mjs")),
        look: program("tools/look.ts", join(buildFolder, "tools/look.mjs")),
        bench: program("tools/bench.ts", join(buildFolder, "tools/bench.mjs")),
    },
    builder: {
        async buildApp(builder) {
            const { client, ...programs } = builder.environments
            if (!client) throw new Error("The client's build environment is missing")
            const [page] = await Promise.all([client, ...Object.values(programs)].map((each) => builder.build(each)))
            if (!page || !("output" in page)) throw new Error("The client's build produced no files")
            await removeStaleFiles(
                join(applicationFolder, "web-quorel/assets"),
                new Set(page.output.map(({ fileName }) => basename(fileName))),
            )
            await assembleApplication(root, buildFolder)
        },
    },
})

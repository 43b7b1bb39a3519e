import type { Plugin } from "vite"

/**
 * What the home screen runs comes in three scripts. Each further one costs the page about as much time as its code.
 * A group holds all that its modules import, unless one above has it.
 */
const GROUPS = [
    { name: "first-page-ahead", test: /core\/boot\/first-page-ahead\.ts$/ },
    // The crash page has to do without the home screen.
    { name: "client", test: /core\/(boot\/render-client|views\/crash-screen-page)\.tsx$/ },
    {
        name: "home",
        test: /(shell\/main-layout-route|local-files\/library-scanner-modal|library\/home\/home-screen)\.tsx$/,
    },
    // What follows the server's word on every page, wherever something plays.
    {
        name: "playback",
        test: /playlists\/playlist-follower|tracking\/[\w-]+-tracking-(modal|button)|covena\/(covena-manager-modal|chat\/watch-party-chat-listener)|host\/native-player-host|plugin-screen-bridge/,
    },
    // A narrow window needs the sidebar's drawer, and neither it nor the first dialog should wait for a whole screen.
    { name: "dialogs", test: /ui\/overlays\/(drawer|modal)\.tsx$/ },
    // The next one that people open. The card under their pointer already needs parts of it.
    { name: "entry", test: /entry\/page\/anime-entry-page\.tsx$/ },
]

/** Has the engine compile a script's functions while it loads, beside the page's thread, and not at their first call. */
const COMPILE_WHILE_LOADING = "//# allFunctionsCalledOnLoad\n"

export const firstPageScripts: Plugin = {
    name: "first-page-scripts",
    configEnvironment(name) {
        if (name !== "client") return
        const groups = GROUPS.map((group, index) => ({ ...group, priority: GROUPS.length - index }))
        return { build: { rolldownOptions: { output: { codeSplitting: { groups } } } } }
    },
    generateBundle: {
        order: "post",
        handler(_options, bundle) {
            for (const file of Object.values(bundle)) {
                if (file.type === "chunk" && GROUPS.some(({ name }) => name === file.name)) {
                    file.code = COMPILE_WHILE_LOADING + file.code
                }
            }
        },
    },
    transformIndexHtml: {
        order: "post",
        handler(_html, { bundle }) {
            if (!bundle) return
            const preload = (name: string) => {
                const file = Object.values(bundle).find((file) => file.type === "chunk" && file.name === name)
                return { rel: "modulepreload", crossOrigin: "", href: `/${file?.fileName}` }
            }
            const preloadHome = `document.head.append(Object.assign(document.createElement("link"), ${JSON.stringify(preload("home"))}))`
            // Before the style sheet, which a script behind it would wait for.
            return [
                { tag: "link", attrs: preload("client"), injectTo: "head-prepend" },
                { tag: "script", children: `if (location.pathname === "/") ${preloadHome}`, injectTo: "head-prepend" },
            ]
        },
    },
}

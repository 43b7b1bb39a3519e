import type { Plugin } from "vite"

/**
 * Groups of modules, each bundled into one script. A group includes everything that its modules import, unless an
 * earlier group already does. The home screen's code is in the first three groups, because each additional script would
 * delay the page.
 */
const GROUPS = [
    { name: "first-page-prefetch", test: /core\/boot\/first-page-prefetch\.ts$/ },
    // The crash page must work without the home screen's code.
    { name: "client", test: /core\/(boot\/render-client|views\/crash-screen-page)\.tsx$/ },
    {
        name: "home",
        test: /(shell\/main-layout-route|local-files\/library-scanner-modal|library\/home\/home-screen)\.tsx$/,
    },
    // Modules that handle events which the server can send while any page is open, such as those about playback.
    {
        name: "playback",
        test: /playlists\/playlist-follower|tracking\/[\w-]+-tracking-(modal|button)|covena\/(covena-manager-modal|chat\/watch-party-chat-listener)|host\/native-player-host|plugin-screen-bridge/,
    },
    // A separate script, so that opening the first drawer or dialog doesn't wait for the code of a whole page.
    { name: "dialogs", test: /ui\/overlays\/(drawer|modal)\.tsx$/ },
    // The page that users usually open next. Its script also contains code for the popup of a hovered card.
    { name: "entry", test: /entry\/page\/anime-entry-page\.tsx$/ },
]

/**
 * Makes Chromium compile a script's functions in the background while the script loads, instead of on their first call.
 */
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
            // Insert the tags before the style sheet, because a script after the style sheet would wait for it.
            return [
                { tag: "link", attrs: preload("client"), injectTo: "head-prepend" },
                { tag: "script", children: `if (location.pathname === "/") ${preloadHome}`, injectTo: "head-prepend" },
            ]
        },
    },
}

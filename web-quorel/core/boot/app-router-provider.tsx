import { RouterProvider } from "@tanstack/react-router"
import { useAtomValue } from "jotai"
import { appRouters } from "../routes/app-routers"
import { navigationPreloadModeAtom, resolveNavigationPreloadMode } from "../state/navigation-preload"
import { useIsSimulatedUser } from "../state/server-status"

export function AppRouterProvider() {
    const mode = resolveNavigationPreloadMode(useAtomValue(navigationPreloadModeAtom), useIsSimulatedUser())
    // The library loads a router's current location only when its provider mounts.
    return <RouterProvider key={mode} router={appRouters[mode] ?? appRouters.default} />
}

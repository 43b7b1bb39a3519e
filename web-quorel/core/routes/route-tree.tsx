import type { QueryClient } from "@tanstack/react-query"
import { createRootRouteWithContext, createRoute, lazyRouteComponent, Outlet } from "@tanstack/react-router"
import { ClientErrorFallback } from "@/ui/feedback/client-error-fallback"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import type { appStore } from "../state/app-store"
import { CustomBackgroundImage } from "../views/custom-background-image"
import { RootLayout } from "../views/root-layout"
import { RootNotFound } from "../views/root-not-found"
import { MISSING_SCREENS } from "./missing-screens"

interface RouteContext {
    queryClient: QueryClient
    store: typeof appStore
}

const RootRoute = createRootRouteWithContext<RouteContext>()({
    component: () => (
        <RootLayout>
            <CustomBackgroundImage />
            <Outlet />
        </RootLayout>
    ),
    pendingComponent: () => <LoadingScreen />,
    pendingMs: 200,
    errorComponent: ({ error, reset }) => <ClientErrorFallback error={error} resetErrorBoundary={reset} />,
    notFoundComponent: RootNotFound,
})

const SplashscreenIndexRoute = createRoute({
    getParentRoute: () => RootRoute,
    path: "/splashscreen/",
    component: () => <LoadingScreen />,
})

const SplashscreenCrashIndexRoute = createRoute({
    getParentRoute: () => RootRoute,
    path: "/splashscreen/crash/",
    component: lazyRouteComponent(() => import("../views/crash-screen-page"), "CrashScreenPage"),
})

const missingScreenRoutes = MISSING_SCREENS.map((path) =>
    createRoute({ getParentRoute: () => RootRoute, path, component: RootNotFound }),
)

export const routeTree = RootRoute.addChildren([
    SplashscreenIndexRoute,
    SplashscreenCrashIndexRoute,
    ...missingScreenRoutes,
])

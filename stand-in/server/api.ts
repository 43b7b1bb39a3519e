import { API_ENDPOINTS } from "@/core/api/endpoints"
import type { Call } from "./operation"
import { settingsOperations } from "./operations/settings"
import { statusOperations } from "./operations/status"
import { themeOperations } from "./operations/theme"
import { RequestFailure } from "./request-failure"

type Answer = (call: Call, body: unknown) => unknown

/** By the operation's name, which is the same in no two groups. */
const ANSWERS = {
    ...settingsOperations,
    ...statusOperations,
    ...themeOperations,
} as Partial<Record<string, Answer>>

const ROUTES = Object.values(API_ENDPOINTS).flatMap((group) =>
    Object.entries(group).map(([name, { methods, endpoint }]) => ({
        name,
        methods: methods as readonly string[],
        pattern: new RegExp(`^${endpoint.replace(/\{(\w+)\}/g, "(?<$1>[^/]+)")}$`),
    })),
)

/** Gives the reply's `data`. */
export async function callOperation(method: string, path: string, call: Omit<Call, "params">, body: unknown) {
    const routes = ROUTES.filter(({ methods, pattern }) => methods.includes(method) && pattern.test(path))
    // Two operations share their method and path.
    const route = routes.find(({ name }) => ANSWERS[name]) ?? routes[0]
    if (!route) throw new RequestFailure(404, `There is no ${method} ${path}`)
    const answer = ANSWERS[route.name]
    if (!answer) throw new RequestFailure(501, `The stand-in has no ${route.name} yet`)
    const values = Object.entries(route.pattern.exec(path)?.groups ?? {})
    const params = Object.fromEntries(values.map(([name, value]) => [name, decodeURIComponent(value)]))
    return answer({ ...call, params }, body)
}

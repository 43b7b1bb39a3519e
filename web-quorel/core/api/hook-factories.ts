import { countPlaceholders, fillPath, type PathValue, type PathValues } from "./endpoint-path"
import { API_ENDPOINTS, type EndpointGroup, type EndpointPath, type OperationName } from "./endpoints"
import { type ServerMutationOptions, useServerMutation } from "./server-mutation"
import { type ServerQueryOptions, useServerList, useServerQuery } from "./server-query"
import { inOrder, type SuccessStep } from "./success-steps"

/** Options of a query hook. The hook can set defaults, which each caller can override. */
export interface QueryOptions<Reply>
    extends Omit<ServerQueryOptions<Reply>, "endpoint" | "method" | "data" | "params" | "queryKey" | "enabled"> {
    enabled?: boolean
}

export interface MutationOptions<Reply, Body>
    extends Omit<ServerMutationOptions<Reply, Body>, "endpoint" | "method" | "mutationKey" | "onSuccess"> {
    onSuccess?: SuccessStep<Reply, Body>[]
}

/** A request with values that may not be known yet. */
export type Unfinished<Request> = { [Name in keyof Request]?: Request[Name] | null }

/**
 * Creates a hook that loads data for a screen. The request isn't sent while a value in its cache key is missing.
 *
 * `query("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>()` creates `useGetAnimeEntry(id, options?)`, and
 * `query("ANILIST", "AnilistListAnime").sends<Variables>().returns<AnilistPage>()` creates
 * `useAnilistListAnime(variables, options?)`.
 */
export function query<Group extends EndpointGroup, Name extends OperationName<Group>>(group: Group, name: Name) {
    const { key, methods, endpoint } = API_ENDPOINTS[group][name]
    const [method] = methods
    const valueCount = countPlaceholders(endpoint)

    function select<Reply>(selection: readonly unknown[], { enabled = true, ...options }: QueryOptions<Reply>) {
        return {
            ...options,
            method,
            queryKey: [key, ...selection.map(toKeyPart)],
            enabled: enabled && selection.every(isPresent),
        }
    }

    type Values = PathValues<EndpointPath<Group, Name>>

    function buildQueryOptions<Reply>(
        args: [...values: Values, callOptions?: QueryOptions<Reply>],
        options?: QueryOptions<Reply>,
    ) {
        const values = args.slice(0, valueCount) as PathValue[]
        const callOptions = args[valueCount] as QueryOptions<Reply> | undefined
        return { ...select(values, { ...options, ...callOptions }), endpoint: fillPath(endpoint, ...values) }
    }

    return {
        returns<Reply>(options?: QueryOptions<Reply>) {
            return (...args: [...values: Values, callOptions?: QueryOptions<Reply>]) =>
                useServerQuery<Reply>(buildQueryOptions(args, options))
        },

        /** Like `returns`, but for lists: if the server sends null, returns an empty list. */
        returnsList<Item>(options?: QueryOptions<Item[]>) {
            return (...args: [...values: Values, callOptions?: QueryOptions<Item[]>]) =>
                useServerList<Item>(buildQueryOptions(args, options))
        },

        /**
         * `pickSelection` returns the parts of the request body that belong in the cache key, by default the whole
         * body.
         */
        sends<Body extends object>(pickSelection: (body: Body) => readonly unknown[] = (body) => [body]) {
            function buildBodyQueryOptions<Reply>(body: Body, options: QueryOptions<Reply>) {
                return { ...select(pickSelection(body), options), endpoint, data: body }
            }
            return {
                returns<Reply>(options?: QueryOptions<Reply>) {
                    return (body: Body, callOptions?: QueryOptions<Reply>) =>
                        useServerQuery<Reply>(buildBodyQueryOptions(body, { ...options, ...callOptions }))
                },
                returnsList<Item>(options?: QueryOptions<Item[]>) {
                    return (body: Body, callOptions?: QueryOptions<Item[]>) =>
                        useServerList<Item>(buildBodyQueryOptions(body, { ...options, ...callOptions }))
                },
            }
        },
    }
}

/**
 * Creates a hook for an operation that changes something or responds to a user action.
 *
 * `mutation("LOCALFILES", "DeleteLocalFiles").sends<{ paths: string[] }>({ onSuccess: [success("Files deleted")] })`
 * creates `useDeleteLocalFiles(callback?)`. The callback runs after the steps in `onSuccess` and before those in
 * `refetches`.
 */
export function mutation<Group extends EndpointGroup, Name extends OperationName<Group>>(group: Group, name: Name) {
    const { key, methods, endpoint } = API_ENDPOINTS[group][name]
    const [method] = methods
    const valueCount = countPlaceholders(endpoint)

    return {
        sends<Body = void, Reply = unknown>({ onSuccess = [], ...options }: MutationOptions<Reply, Body> = {}) {
            return (
                ...args: [...values: PathValues<EndpointPath<Group, Name>>, callback?: SuccessStep<Reply, Body>]
            ) => {
                const values = args.slice(0, valueCount) as PathValue[]
                const callback = args[valueCount] as SuccessStep<Reply, Body> | undefined
                return useServerMutation<Reply, Body>({
                    ...options,
                    endpoint: fillPath(endpoint, ...values),
                    method,
                    mutationKey: [key, ...values.map(toKeyPart)],
                    onSuccess: inOrder(...onSuccess, (reply, body) => callback?.(reply, body)),
                })
            }
        },
    }
}

/**
 * Converts numbers to strings, so that an ID results in the same cache key whether it's passed as a number or a string.
 */
function toKeyPart(value: unknown): unknown {
    return typeof value === "number" ? String(value) : value
}

function isPresent(value: unknown): boolean {
    return value === false || !!value
}

import { countPlaceholders, fillPath, type PathValue, type PathValues } from "./endpoint-path"
import { API_ENDPOINTS, type EndpointGroup, type EndpointPath, type OperationName } from "./endpoints"
import { type ServerMutationOptions, useServerMutation } from "./server-mutation"
import { type ServerQueryOptions, useServerList, useServerQuery } from "./server-query"
import { inOrder, type SuccessStep } from "./success-steps"

/** What a query hook sets for good, or its caller for one use. */
export interface QueryOptions<Reply>
    extends Omit<ServerQueryOptions<Reply>, "endpoint" | "method" | "data" | "params" | "queryKey" | "enabled"> {
    enabled?: boolean
}

export interface MutationOptions<Reply, Body>
    extends Omit<ServerMutationOptions<Reply, Body>, "endpoint" | "method" | "mutationKey" | "onSuccess"> {
    onSuccess?: SuccessStep<Reply, Body>[]
}

/** What a screen knows of a request before it can be sent. */
export type Unfinished<Request> = { [Name in keyof Request]?: Request[Name] | null }

/**
 * Makes the hook of an operation whose result a screen shows. It runs only while every value it needs is present.
 *
 * `query("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>()` gives `useGetAnimeEntry(id, options?)`,
 * `query("ANILIST", "AnilistListAnime").sends<Variables>().returns<AnilistPage>()` gives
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

    function ask<Reply>(args: [...values: Values, callOptions?: QueryOptions<Reply>], options?: QueryOptions<Reply>) {
        const values = args.slice(0, valueCount) as PathValue[]
        const callOptions = args[valueCount] as QueryOptions<Reply> | undefined
        return { ...select(values, { ...options, ...callOptions }), endpoint: fillPath(endpoint, ...values) }
    }

    return {
        returns<Reply>(options?: QueryOptions<Reply>) {
            return (...args: [...values: Values, callOptions?: QueryOptions<Reply>]) =>
                useServerQuery<Reply>(ask(args, options))
        },

        /** For a list of which all readers treat "none" alike. */
        returnsList<Item>(options?: QueryOptions<Item[]>) {
            return (...args: [...values: Values, callOptions?: QueryOptions<Item[]>]) =>
                useServerList<Item>(ask(args, options))
        },

        /** `pickSelection` tells what of the body the result depends on, where that isn't the whole. */
        sends<Body extends object>(pickSelection: (body: Body) => readonly unknown[] = (body) => [body]) {
            function askWith<Reply>(body: Body, options: QueryOptions<Reply>) {
                return { ...select(pickSelection(body), options), endpoint, data: body }
            }
            return {
                returns<Reply>(options?: QueryOptions<Reply>) {
                    return (body: Body, callOptions?: QueryOptions<Reply>) =>
                        useServerQuery<Reply>(askWith(body, { ...options, ...callOptions }))
                },
                returnsList<Item>(options?: QueryOptions<Item[]>) {
                    return (body: Body, callOptions?: QueryOptions<Item[]>) =>
                        useServerList<Item>(askWith(body, { ...options, ...callOptions }))
                },
            }
        },
    }
}

/**
 * Makes the hook of an operation that changes something or answers a user's action.
 *
 * `mutation("LOCALFILES", "DeleteLocalFiles").sends<{ paths: string[] }>({ onSuccess: [success("Files deleted")] })`
 * gives `useDeleteLocalFiles(callback?)`; the callback runs as the last step, before any `refetches`.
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

/** Keys hold ids as text, whichever type the caller has, so that an invalidation finds them. */
function toKeyPart(value: unknown): unknown {
    return typeof value === "number" ? String(value) : value
}

function isPresent(value: unknown): boolean {
    return value === false || !!value
}

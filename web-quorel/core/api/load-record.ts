import { queryClient } from "../state/query-client"
import { fillPath, type PathValues } from "./endpoint-path"
import { API_ENDPOINTS, type EndpointGroup, type EndpointPath, type OperationName } from "./endpoints"
import { tovFetch } from "./request"

/**
 * For a change that replaces a whole record: what the server has now, whatever the page knows. The screens that show
 * it see it, too.
 *
 * `loadRecord("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>()` gives `loadAnimeEntry(id)`.
 */
export function loadRecord<Group extends EndpointGroup, Name extends OperationName<Group>>(group: Group, name: Name) {
    const { key, methods, endpoint } = API_ENDPOINTS[group][name]
    return {
        returns:
            <Reply>() =>
            (...values: PathValues<EndpointPath<Group, Name>>): Promise<Reply | null> =>
                queryClient.fetchQuery({
                    queryKey: [key, ...values.map(String)],
                    queryFn: async () =>
                        (await tovFetch<Reply>({ endpoint: fillPath(endpoint, ...values), method: methods[0] })) ??
                        null,
                    staleTime: 0,
                }),
    }
}

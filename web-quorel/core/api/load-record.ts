import { fillPath, type PathValues } from "./endpoint-path"
import { API_ENDPOINTS, type EndpointGroup, type EndpointPath, type OperationName } from "./endpoints"
import { tovFetch } from "./request"

/**
 * Creates a function that loads a record from the server without using cached data, for example before a change to the
 * record.
 *
 * `loadRecord("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>()` creates `loadAnimeEntry(id)`.
 */
export function loadRecord<Group extends EndpointGroup, Name extends OperationName<Group>>(group: Group, name: Name) {
    const { methods, endpoint } = API_ENDPOINTS[group][name]
    return {
        returns:
            <Reply>() =>
            (...values: PathValues<EndpointPath<Group, Name>>): Promise<Reply | undefined> =>
                tovFetch<Reply>({ endpoint: fillPath(endpoint, ...values), method: methods[0] }),
    }
}

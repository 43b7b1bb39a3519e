import { fillPath, type PathValues } from "./endpoint-path"
import { API_ENDPOINTS, type EndpointGroup, type EndpointPath, type OperationName } from "./endpoints"
import { tovFetch } from "./request"

/**
 * For a change that replaces a whole record: what the server has now, whatever the page knows or is just being told.
 *
 * `loadRecord("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>()` gives `loadAnimeEntry(id)`.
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

/**
 * Keeps one value per viewer in IndexedDB behind three asynchronous methods. Each call opens the
 * database, sends a single request in its own transaction, and closes the connection again. `load`
 * gives undefined if nothing has been saved, and failures reject the promise.
 */
export interface StoredDocument<Content> {
    load: () => Promise<Content | undefined>
    save: (content: Content) => Promise<void>
    clear: () => Promise<void>
}

/**
 * The key is passed separately with each request, because the store is created without a key path.
 */
interface Place {
    database: string
    store: string
    key: string
}

/** Stores a viewer's last document in IndexedDB, so that the viewer can show it again on the next visit. */
export function createStoredDocument<Content>({ database, store, key }: Place): StoredDocument<Content> {
    async function run<Result>(
        mode: IDBTransactionMode,
        request: (objects: IDBObjectStore) => IDBRequest<Result>,
    ): Promise<Result> {
        const opened = await openDatabase(database, store)
        try {
            return await new Promise((resolve, reject) => {
                const transaction = opened.transaction(store, mode)
                const sent = request(transaction.objectStore(store))
                // A write isn't complete until its transaction is.
                transaction.oncomplete = () => resolve(sent.result)
                // A failed request aborts its transaction by default, so this also covers errors
                // of the request itself.
                transaction.onabort = () => reject(transaction.error)
            })
        } finally {
            // Runs after success and failure alike, so that no open connection holds up a later
            // upgrade or deletion of the database.
            opened.close()
        }
    }

    return {
        load: () => run("readonly", (objects) => objects.get(key) as IDBRequest<Content | undefined>),
        // `put` results in the key, which `void` drops to match the declared type.
        save: async (content) => void (await run("readwrite", (objects) => objects.put(content, key))),
        clear: () => run("readwrite", (objects) => objects.delete(key)),
    }
}

function openDatabase(name: string, store: string): Promise<IDBDatabase> {
    return new Promise((resolve, reject) => {
        // The upgrade handler runs when the database is first created. Adding a store to an
        // existing database requires a higher version here.
        const request = indexedDB.open(name, 1)
        request.onupgradeneeded = () => {
            if (!request.result.objectStoreNames.contains(store)) request.result.createObjectStore(store)
        }
        request.onsuccess = () => resolve(request.result)
        request.onerror = () => reject(request.error)
        request.onblocked = () => reject(new Error(`The database ${name} is in use`))
    })
}

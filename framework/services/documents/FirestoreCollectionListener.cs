namespace OrrisKit
{
    /// <summary>Follows the documents of one collection. Games derive theirs from it.</summary>
    public abstract class FirestoreCollectionListener(CollectionReference collectionReference) : IDisposable
    {
        private IDisposable? _registration;
        private bool _isRefreshing;

        ~FirestoreCollectionListener() => Dispose(false);

        public string Path => collectionReference.Path;

        /// <summary>A second start takes the place of the first.</summary>
        public void StartListening()
        {
            StopListening();
            _isRefreshing = true;
            try
            {
                var database = GameMaster.Firebase.Firestore.Firestore ?? throw new InvalidOperationException("There is no document database.");
                _registration = database.Listen(collectionReference, Take);
            }
            catch (Exception exception)
            {
                _isRefreshing = false;
                Log.Exception($"{Path} can't be followed: {exception}");
            }
        }

        public void StopListening()
        {
            _registration?.Dispose();
            _registration = null;
        }

        /// <summary>Goes by once the documents that were there are known, and in any case after a while.</summary>
        public Task IsReady() => Patience.Until(() => !_isRefreshing, Patience.Seconds, Path);

        public void Dispose()
        {
            Dispose(true);
            GC.SuppressFinalize(this);
        }

        public virtual void OnDocumentsChanged(QuerySnapshot? snapshot)
        {
            if (snapshot == null)
            {
                Log.Error($"Query snapshot is null for reference: {Path} ");
                return;
            }

            foreach (var change in snapshot.Changes)
            {
                switch (change.Kind)
                {
                    case DocumentChangeKind.Added:
                        OnDocumentAdded(change);
                        break;
                    case DocumentChangeKind.Modified:
                        OnDocumentModified(change);
                        break;
                    case DocumentChangeKind.Removed:
                        OnDocumentRemoved(change);
                        break;
                }
            }
        }

        public abstract void OnDocumentModified(DocumentChange change);

        public abstract void OnDocumentAdded(DocumentChange change);

        public abstract void OnDocumentRemoved(DocumentChange change);

        protected virtual void ReleaseUnmanagedResources() => _isRefreshing = false;

        protected virtual void Dispose(bool disposing)
        {
            ReleaseUnmanagedResources();
            if (disposing)
                StopListening();
        }

        private void Take(QuerySnapshot snapshot)
        {
            try
            {
                OnDocumentsChanged(snapshot);
            }
            finally
            {
                _isRefreshing = false;
            }
        }
    }
}

namespace Orriskit
{
    using OrrisKit;

    /// <summary>Keeps one data object for each document of a collection, and disposes it when the document is gone.</summary>
    public abstract class FirestoreDataObjectsCollectionListener<T, K>(CollectionReference collectionReference)
        : FirestoreCollectionListener(collectionReference)
        where T : FirestoreDocumentDataObject<K>
        where K : class
    {
        public UniqueObjectsStorage<string, T> DataObjects { get; } = new();

        public override void OnDocumentAdded(DocumentChange change) => Guard("add", () => AddOrModify(change, warnIfNotNew: true));

        public override void OnDocumentModified(DocumentChange change) => Guard("modify", () => AddOrModify(change, warnIfNotNew: false));

        public override void OnDocumentRemoved(DocumentChange change) => Guard("remove", () => DataObjects.Remove(change.Document.Id, dispose: true));

        public void AddOrModify(DocumentChange change, bool warnIfNotNew)
        {
            var id = change.Document.Id;
            var model = GameMaster.Firebase.Firestore.GetDocFromSnapshot<K>(change.Document, warnOnMissing: true);
            if (!DataObjects.TryGetValue(id, out var known))
            {
                AddDocumentDataObject(id, change.Document, model);
                return;
            }

            if (warnIfNotNew)
                Log.Warning($"This object {id} was already existing in the DataObjects library but OnDocumentAdded was raised with this change");
            known.Refresh(model!);
        }

        public void AddDocumentDataObject(string key, DocumentSnapshot snapshot, K? model)
        {
            if (model == null)
                Log.Exception("Cannot add new document dataobject as its model is null");
            else
                DataObjects.Add(key, CreateNew(snapshot, model));
        }

        public abstract T CreateNew(DocumentSnapshot snapshot, K model);

        protected override void Dispose(bool disposing)
        {
            base.Dispose(disposing);
            if (disposing)
                DataObjects.Dispose();
        }

        /// <summary>One document that fails must not keep the next from being followed.</summary>
        private static void Guard(string action, Action change)
        {
            try
            {
                change();
            }
            catch (Exception exception)
            {
                Log.Exception($"Wasn't able to {action} document data object because of exception: {exception}");
            }
        }
    }
}

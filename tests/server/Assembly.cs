// No game runs here, and each server keeps its state in its own database.
[assembly: CollectionBehavior(MaxParallelThreads = 2)]

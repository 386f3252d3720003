// Each game of these tests runs in a process of its own, so two classes may play at the same time.
[assembly: CollectionBehavior(MaxParallelThreads = 2)]

// One running game per process: its classes keep their state in statics, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

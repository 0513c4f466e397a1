// The engine's services are process-wide, so tests of one assembly run one after the other.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]

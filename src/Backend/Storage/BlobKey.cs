namespace Studio.Backend;

/// <summary>Names one file of one player: what it is, and which of its kind.</summary>
internal sealed record BlobKey(long PlayerId, string Name, string Id);

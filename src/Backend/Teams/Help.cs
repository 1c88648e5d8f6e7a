namespace Studio.Backend;

/// <summary>Somebody has helped a member.</summary>
internal sealed record Help(long PlayerId, long HelpedOn, string Meta, bool IsClaimed);

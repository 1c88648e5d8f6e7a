namespace Studio.Backend;

/// <summary>The help that a member has given for a request.</summary>
internal sealed record Help(long PlayerId, long HelpedOn, string Meta, bool IsClaimed);

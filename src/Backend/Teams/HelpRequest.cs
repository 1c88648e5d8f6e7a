namespace Studio.Backend;

/// <summary>A member's request for help from the team.</summary>
internal sealed record HelpRequest(string RequestId, long PlayerId, long TeamId, string Type, long PostedOn, long ExpiresOn, string Meta)
{
    /// <summary>The help that was given, oldest first.</summary>
    public List<Help> Helps { get; init; } = [];
}

namespace Studio.Backend;

/// <summary>A member asks the others of the team for help.</summary>
internal sealed record HelpRequest(string RequestId, long PlayerId, long TeamId, string Type, long PostedOn, long ExpiresOn, string Meta)
{
    /// <summary>The members who have helped, in this order.</summary>
    public List<Help> Helps { get; init; } = [];
}

namespace Studio.Game;

/// <summary>What the service knows of the player as a member of teams. Who has none has not registered for them.</summary>
public sealed class TeamMemberState
{
    public TeamMemberRequestState RequestState { get; private init; } = new();

    public static TeamMemberState Parse(Dictionary<string, object?> raw) => new()
    {
        RequestState = TeamMemberRequestState.Parse(raw.SafeGetDict("RequestState") ?? []),
    };
}

namespace Studio.Game;

/// <summary>The service's data about the player as a team member. It only exists after registration.</summary>
public sealed class TeamMemberState
{
    public TeamMemberRequestState RequestState { get; private init; } = new();

    public static TeamMemberState Parse(Dictionary<string, object?> raw) => new()
    {
        RequestState = TeamMemberRequestState.Parse(raw.SafeGetDict("RequestState") ?? []),
    };
}

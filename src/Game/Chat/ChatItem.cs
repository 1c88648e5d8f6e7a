namespace Studio.Game;

/// <summary>One entry of the team's chat: what somebody said, news of the team, a request for help, or an answer to one.</summary>
/// <param name="Key">By which it is known again.</param>
/// <param name="Type">Which kind it is.</param>
/// <param name="Author">Whose it is; 0 for news of the team.</param>
/// <param name="SentOn">In Unix seconds.</param>
public sealed record ChatItem(string Key, ChatItemType Type, long Author, long SentOn)
{
    private TeamMemberRequest? _request;

    public string Text { get; init; } = "";

    public PlayerProfile? SentBy => ServiceLocator.Social.Profiles.GetCachedProfile(Author);

    /// <summary>The request as it is now; each time the team is sent, there is another copy of it.</summary>
    public TeamMemberRequest Request
    {
        get => _request = ServiceLocator.Teams.MyTeam?.GetMember(_request!.PlayerId)?.GetTeamMemberRequest(_request.UniqueId) ?? _request!;
        init => _request = value;
    }

    /// <summary>The answer of a team mate to the player's own request.</summary>
    public RequestClicker? Clicker => Request.Clickers.GetValueOrDefault(Author);

    public bool Equals(ChatItem? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => Key.GetHashCode(StringComparison.Ordinal);
}

namespace Studio.Game;

/// <summary>An entry of the team's chat: a message, a team update, a request for help, or a team mate's help.</summary>
/// <param name="Key">Identifies the entry.</param>
/// <param name="Type">The kind of entry.</param>
/// <param name="Author">The player's id, or 0 for team updates.</param>
/// <param name="SentOn">Unix time in seconds.</param>
public sealed record ChatItem(string Key, ChatItemType Type, long Author, long SentOn)
{
    private TeamMemberRequest? _request;

    public string Text { get; init; } = "";

    public PlayerProfile? SentBy => ServiceLocator.Social.Profiles.GetCachedProfile(Author);

    /// <summary>The current state of the request. Each refresh of the team creates new request objects.</summary>
    public TeamMemberRequest Request
    {
        get => _request = ServiceLocator.Teams.MyTeam?.GetMember(_request!.PlayerId)?.GetTeamMemberRequest(_request.UniqueId) ?? _request!;
        init => _request = value;
    }

    /// <summary>A team mate's help for the player's own request.</summary>
    public RequestClicker? Clicker => Request.Clickers.GetValueOrDefault(Author);

    public bool Equals(ChatItem? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => Key.GetHashCode(StringComparison.Ordinal);
}

namespace Studio.Backend;

/// <summary>A notification for a player.</summary>
/// <param name="Kind">The kind of notification, by which its text is found in each language.</param>
/// <param name="To">The player who is notified.</param>
/// <param name="From">The player who caused the notification.</param>
/// <param name="WordedBy">The player whose game has written the text. It is only shown to that player.</param>
/// <param name="Title">The title, or empty to use the services' own text.</param>
/// <param name="Text">The text, or empty to use the services' own.</param>
/// <param name="MatchId">The match that the notification is about. An open game uses it to decide whether its player already sees the match.</param>
internal sealed record Notice(string Kind, long To, long From, long WordedBy = 0, string Title = "", string Text = "", string MatchId = "")
{
    /// <summary>The name of the team that the notification is about, or empty.</summary>
    public string Team { get; init; } = "";

    /// <summary>True if the notification is only shown in open games, and not sent to devices.</summary>
    public bool IsForOpenGame { get; init; }
}

namespace Studio.Backend;

/// <summary>Something that a player shall be told on their devices.</summary>
/// <param name="Kind">What it is; the texts have it in each language.</param>
/// <param name="To">Who is told.</param>
/// <param name="From">Whose doing it is.</param>
/// <param name="WordedBy">The player whose game gave the words. Nobody else gets to read them.</param>
/// <param name="Title">Empty where the services shall find the words.</param>
/// <param name="Text">Likewise.</param>
/// <param name="MatchId">The match that it is about; an open game then knows whether its player sees it anyway.</param>
internal sealed record Notice(string Kind, long To, long From, long WordedBy = 0, string Title = "", string Text = "", string MatchId = "")
{
    /// <summary>The name of the team that it is about, if it is about one.</summary>
    public string Team { get; init; } = "";

    /// <summary>Whoever has the game open sees it; no device rings for it.</summary>
    public bool IsForOpenGame { get; init; }
}

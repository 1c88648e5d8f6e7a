namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>Forgets the first challenger whose match this is.</summary>
    internal void RemoveBotMatchChallenger(string matchId)
    {
        if (BotMatchChallengers.FirstOrDefault(c => c.LocalMatchId == matchId) is { } challenger)
        {
            BotMatchChallengers.Remove(challenger);
        }
    }
}

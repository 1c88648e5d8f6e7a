namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>Removes the first challenger that this match belongs to.</summary>
    internal void RemoveBotMatchChallenger(string matchId)
    {
        if (BotMatchChallengers.FirstOrDefault(c => c.LocalMatchId == matchId) is { } challenger)
        {
            BotMatchChallengers.Remove(challenger);
        }
    }
}

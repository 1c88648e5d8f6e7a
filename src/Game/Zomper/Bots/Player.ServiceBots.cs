using System.Globalization;

namespace Studio.Game;

// How often the player has met the match service's bots, and when the last bot match was.
public sealed partial class Player
{
    /// <summary>Returns the name of the counter for matches against this bot.</summary>
    public static string CounterOfBot(long botId) => string.Create(CultureInfo.InvariantCulture, $"BotMatches-{botId}");

    /// <summary>Called when the player opens a match of the match service for the first time.</summary>
    public void NoteOpponent(Match match, DateTime now)
    {
        if (!match.IsBotMatch)
        {
            SequentialBotMatches = 0;
            return;
        }

        LastBotMatchTime = (long)now.ToUnixTime();
        SequentialBotMatches++;
        BotMatchCount++;
        IncrementCounter(CounterOfBot(match.OpponentId), 1);
    }
}

using System.Globalization;

namespace Studio.Game;

// How well the player knows the bots of the match service, and when the last one came.
public sealed partial class Player
{
    /// <summary>Counts the matches that the player has begun against one of them.</summary>
    public static string CounterOfBot(long botId) => string.Create(CultureInfo.InvariantCulture, $"BotMatches-{botId}");

    /// <summary>The player sits down at a match of the match service.</summary>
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

using System.Globalization;

namespace Studio.Game;

/// <summary>Greetings that bots send to players in their first matches.</summary>
public static class BotQuipManager
{
    private const int Greetings = 10;
    private const int MatchesWithGreeting = 2;
    private const double GreetingChance = 0.9;

    /// <summary>Returns the greeting that the bot sends when the match begins, or an empty string for none.</summary>
    public static string GetInitialBotChat(ScheduledBotMatch match)
    {
        var player = GameState.Player;
        if (player.BotMatchCount >= MatchesWithGreeting || player.GetCounterValue(Player.CounterOfBot(match.OpponentId)) >= MatchesWithGreeting)
        {
            return "";
        }

        var random = GameApp.Current.Random;
        string key = string.Create(CultureInfo.InvariantCulture, $"bot_greeting_{random.Next(1, Greetings + 1)}");
        bool greets = random.NextDouble() < GreetingChance || player.GetCounterValue(Player.Counter_MatchesStarted) <= 1;
        return greets && Loc.HasKey(LocalizationSheet.General, key) ? Loc.alize(key) : "";
    }
}

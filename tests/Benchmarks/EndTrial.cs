using System.Globalization;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>
/// "end FOLDER": plays a match after which every feature has something to show: a win streak prize, a new level, the league, a season that has ended,
/// and an achievement. Saves a picture every half second, named after the last button that was tapped.
/// </summary>
internal static class EndTrial
{
    private const double Step = 0.5;
    private const int MostSteps = 120;

    /// <summary>Number of pictures before each tap, since players look for a moment before they continue.</summary>
    private const int Looks = 4;

    private static readonly string[] _waysOn = ["CollectButton", "PrizeButton", "ClimbButton", "ContinueButton", "ClaimButton", "TapButton", "Continue", "CloseButton"];

    /// <summary>Returns false if the arguments ask for another command.</summary>
    public static bool Run(string[] args)
    {
        if (args is not ["end", var pictures])
        {
            return false;
        }

        Directory.CreateDirectory(pictures);
        var time = new Studio.Game.Tests.Calendar();
        time.GoToRound(days: 7, daysIn: 1);
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 42);
        game.WaitUntil(() => ServiceLocator.Leagues.Position > 0, 20, "The leagues have not opened");
        game.Do(Prepare);
        game.WinMatch();
        string last = "";
        for (int step = 0, looks = 0; step < MostSteps && !game.CanReach("HomeButton"); step++)
        {
            game.TakePicture(Path.Combine(pictures, string.Create(CultureInfo.InvariantCulture, $"{step:D3} {last}.png")));
            Wait(game, Step);
            last = _waysOn.FirstOrDefault(game.CanReach) ?? (game.Top is null ? "" : "back");
            looks = last.Length > 0 ? looks + 1 : 0;
            if (looks < Looks)
            {
                continue;
            }

            looks = 0;
            if (last == "back")
            {
                game.PressBack();
            }
            else
            {
                game.Tap(last);
            }
        }

        for (int step = 0; step < 12; step++)
        {
            game.TakePicture(Path.Combine(pictures, string.Create(CultureInfo.InvariantCulture, $"home {step:D2}.png")));
            Wait(game, Step);
        }

        Console.WriteLine(string.Join('\n', game.Errors));
        return true;
    }

    private static void Prepare()
    {
        var player = GameState.Player;
        player.PlayerStats.CurrentWinStreak = 4;
        player.LevelState[LevelManager.PlayerLevelConfig] = new()
        {
            LevelIndex = 18,
            SeenLevelIndex = 18,
            XpInLevel = ET.Get(LevelManager.PlayerLevelConfig)!.Components.LevelConfig.Levels[19].Threshold - 5,
        };
        ServiceLocator.ZomperSeasons.AdminSetDivision(5);
        ServiceLocator.ZomperSeasons.GetState().CurrentSeasonResults.Add(Enumerable.Repeat(true, 9));
    }

    private static void Wait(StartedGame game, double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1 / 60.0)
        {
            game.Run(1 / 60.0);
            Thread.Sleep(1);
        }
    }
}

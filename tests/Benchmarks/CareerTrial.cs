using System.Globalization;
using Microsoft.Data.Sqlite;
using Studio.Engine;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>
/// "career FOLDER [MATCHES] [VISIT] [HOURS] [PLAYED]": plays MATCHES matches as a new player, or as one who has already played PLAYED, and returns to
/// the home screen after each. After every VISIT matches the game is closed for HOURS hours; by default there are two visits a day with four matches
/// each. For each match, prints everything that came up by itself, including adverts and offers, and how long it took until the next match could
/// start. At the end, prints the gems earned on each day and the results of the analytics queries. Saves pictures of the home screen, of each kind of
/// dialog, and of the tabs where the player collects rewards after a visit.
/// </summary>
internal sealed class CareerTrial : IDisposable
{
    /// <summary>Time that a player needs to see what a dialog is about.</summary>
    private const double ReadingSeconds = 1;

    /// <summary>In game seconds.</summary>
    private const double Patience = 120;

    private const int UsualTurns = 9;
    private static readonly TimeSpan _usualMatch = TimeSpan.FromMinutes(3.5);

    private static readonly int[] _pictured = [1, 5, 12, 25, 40, 60];

    /// <summary>Buttons that lead to gifts and rewards which the player has to collect.</summary>
    private static readonly string[] _places =
    [
        "GiftsButton", "DailyTasksButton", "LeaguesTabButton", "AchievementsTabButton", "EventsTabButton", "AlbumTabButton", "CosmeticsTabButton",
        "DecorationTabButton",
    ];

    private readonly Studio.Game.Tests.Calendar _time = new();
    private readonly StartedGame _game;
    private readonly WayHome _way;
    private readonly string _pictures;
    private readonly int _matchesOfVisit;
    private readonly TimeSpan _pause;
    private readonly int _played;
    private readonly Dictionary<string, SortedDictionary<int, int>> _gems = [];
    private readonly List<string> _seen = [];
    private readonly HashSet<BaseDialog> _met = [];
    private readonly HashSet<string> _shown = [];
    private readonly List<(double Seconds, int Taps)> _waysHome = [];
    private EntityTemplate? _script;
    private int _match;
    private int _errors;

    private CareerTrial(string pictures, int matchesOfVisit, double pauseHours, int played)
    {
        _pictures = pictures;
        _matchesOfVisit = matchesOfVisit;
        _pause = TimeSpan.FromHours(pauseHours);
        _played = played;
        _time.GoToRound(days: 7, daysIn: 1);
        _game = new StartedGame(time: _time) { HasPrompts = true };
        _way = new(_game);
    }

    private double Now => _game.Engine.Clock.RealTime;

    private int Day => (int)((_match - 1) / _matchesOfVisit * _pause.TotalDays);

    /// <summary>Returns false if the arguments ask for another command.</summary>
    public static bool Run(string[] args)
    {
        if (args is not ["career", var pictures, .. var rest])
        {
            return false;
        }

        int[] numbers = [64, 4, 12, 0];
        for (int i = 0; i < rest.Length; i++)
        {
            numbers[i] = int.Parse(rest[i], CultureInfo.InvariantCulture);
        }

        using var trial = new CareerTrial(pictures, matchesOfVisit: numbers[1], pauseHours: numbers[2], played: numbers[3]);
        trial.Play(numbers[0]);
        return true;
    }

    public void Dispose() => _game.Dispose();

    private void Play(int matches)
    {
        for (_match = 1; _match <= matches; _match++)
        {
            if (_match == 1 && _played == 0)
            {
                _game.StartFirstMatch();
                WatchGems();
            }
            else if (_match == 1)
            {
                _game.StartAtHome(_played);
                WatchGems();
                _game.Tap("NewGameButton");
            }
            else
            {
                if ((_match - 1) % _matchesOfVisit == 0)
                {
                    Return();
                }

                _game.Tap("NewGameButton");
            }

            PlayMatch();
            ComeHome("home");
            if (_match % _matchesOfVisit == 0)
            {
                Collect();
            }
        }

        double seconds = Bench.Median([.. _waysHome.Select(way => way.Seconds)]);
        double taps = Bench.Median([.. _waysHome.Select(way => (double)way.Taps)]);
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"From the end of a match to the home screen: median {seconds:0.0} s and {taps} taps, maximum {_waysHome.Max(way => way.Seconds):0.0} s and {_waysHome.Max(way => way.Taps)} taps. Goal: 6 s and 6 taps"));
        foreach (var (source, days) in _gems.OrderByDescending(source => source.Value.Values.Sum()))
        {
            Console.WriteLine($"{source,-28}{string.Concat(Enumerable.Range(0, Day + 1).Select(day => $"{days.GetValueOrDefault(day),5}"))}");
        }

        Console.WriteLine($"{"all",-28}{string.Concat(Enumerable.Range(0, Day + 1).Select(day => $"{_gems.Values.Sum(days => days.GetValueOrDefault(day)),5}"))}");
        AskQueries();
    }

    /// <summary>Runs the analytics queries of docs/services.md.</summary>
    private void AskQueries()
    {
        // Wait until the last reports have been sent.
        _way.Wait(130);
        var repository = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(repository.FullName, "Game.slnx")))
        {
            repository = repository.Parent!;
        }

        using var connection = new SqliteConnection($"Data Source={Path.Combine(_game.ServicesFolder, "analytics.db")};Pooling=False;Mode=ReadOnly");
        connection.Open();
        foreach (string query in File.ReadAllText(Path.Combine(repository.FullName, "docs", "services.md")).Split("```sql\n").Skip(1).Select(text => text.Split("```")[0]))
        {
            using var command = new SqliteCommand(query, connection);
            using var reader = command.ExecuteReader();
            Console.WriteLine("\n" + string.Join(" | ", Enumerable.Range(0, reader.FieldCount).Select(reader.GetName)));
            while (reader.Read())
            {
                Console.WriteLine(string.Join(" | ", Enumerable.Range(0, reader.FieldCount).Select(i => Convert.ToString(reader[i], CultureInfo.InvariantCulture))));
            }
        }
    }

    /// <summary>Starts the game again after the pause between two visits.</summary>
    private void Return()
    {
        // The dialogs of the closed game would keep all its objects in memory.
        _met.Clear();
        _game.Reopen();
        _time.Ahead += _pause;
        _errors = 0;
        _game.StartToScreen();
        WatchGems();
        ComeHome("start");
    }

    private void WatchGems() => _game.Do(() => ServiceLocator.Analytics.Counted += (action, values) =>
    {
        if (action == StatsAction.econ_resource_earned && values[StatsProp.entity_template_name] is "e_resource_gems")
        {
            string source = values[StatsProp.source]?.ToString() ?? "";
            var days = _gems.TryGetValue(source, out var known) ? known : _gems[source] = [];
            days[Day] = days.GetValueOrDefault(Day) + (int)values[StatsProp.quantity]!;
        }
    });

    /// <summary>Follows the tutorial, then ends the match with a debug button. The player wins 11 of 20 matches.</summary>
    private void PlayMatch()
    {
        _game.WaitForTable();
        SkipTurns();
        var player = new TablePlayer(_game);
        string end = (_match - 1) * 3 % 20 < 11 ? "DebugWinButton" : "DebugLoseButton";
        Until(() => _game.Screen is { MatchEndSequence.IsShowing: true }, () =>
        {
            if (_game.Top is not null)
            {
                _game.PressBack();
            }
            else if (!player.FollowTutorial())
            {
                // These buttons are hidden from players.
                _game.Do(() => _game.Screen?.DebugContainer.SetActive(true));
                _way.TapAny("AcceptButton", "RollFirstButton", end);
            }
        });
        Tell("table");
    }

    /// <summary>Lets as many turns and as much time pass as in a usual match, since adverts and offers wait for both.</summary>
    private void SkipTurns()
    {
        _time.Ahead += _usualMatch;
        _game.Do(() =>
        {
            _game.Engine.Clock.Advance(_usualMatch.TotalSeconds);
            for (int turn = 1; turn < UsualTurns; turn++)
            {
                MatchPlayerTurnEndCommand.AdTuningTurnPlayed(GameState.Player, GameTime.Now);
            }
        });
    }

    /// <summary>Deals with everything that comes up until the next match can start, and then looks around for a moment.</summary>
    private void ComeHome(string what, bool waits = true)
    {
        double start = Now;
        _way.Begin();
        Until(() => _way.IsHome, () =>
        {
            if (what == "home" && _pictured.Contains(_match) && _game.CanReach("HomeButton"))
            {
                Show("end");
            }

            _way.GoOn();
        });
        if (what == "home")
        {
            _waysHome.Add((Now - start, _way.Taps.Count));
        }

        Tell(string.Create(CultureInfo.InvariantCulture, $"{what} after {Now - start:0.0} s, {_way.Taps.Count} taps ({string.Join(' ', _way.Taps)})"));
        for (int i = 0; i < 60 && waits; i++)
        {
            _way.Wait(0.1);
            Look();
        }

        if (_seen.Count > 0 || !_way.IsHome)
        {
            Show("late");
            ComeHome("late");
        }
        else if (what == "home" && _pictured.Contains(_match))
        {
            Show("home");
        }
    }

    /// <summary>Collects the player's rewards, without buying anything or watching videos.</summary>
    private void Collect()
    {
        foreach (string place in _places.Where(Open))
        {
            _way.Wait(1.5);
            if (_pictured.Any(match => (match - 1) / _matchesOfVisit == (_match - 1) / _matchesOfVisit))
            {
                Show(place);
            }

            for (int i = 0; i < 20 && _way.TapAny("ClaimButton", "ClaimChestButton", "CollectButton", "Tap", "DoneButton", "Build", "Collect", "OkButton", "GotItButton"); i++)
            {
                _way.Wait(2);
            }

            ComeHome(place, waits: false);
        }
    }

    /// <summary>Gifts may be on a page of their own.</summary>
    private bool Open(string place) => _way.TapAny(place) || (place is "DailyCardsButton" or "FreeGiftsButton" && _way.TapAny("GiftsButton") && _way.TapAny(place));

    private void Until(Func<bool> isThere, Action act)
    {
        for (double start = Now; !isThere();)
        {
            if (Now - start > Patience)
            {
                Show("stuck");
                throw new TimeoutException($"The game is stuck at {_game.Top}. {string.Join(", ", _seen)}\n{string.Join('\n', _game.Log.TakeLast(20))}");
            }

            if (Look())
            {
                _way.Wait(ReadingSeconds);
                if (_game.Top is { } dialog && _shown.Add(dialog.BaseParameters.AssetName))
                {
                    Show(NameOf(dialog));
                }
            }

            act();
            _way.Wait(0.2);
        }
    }

    private static string NameOf(BaseDialog dialog) => dialog.BaseParameters.AssetName.Split('/')[^1];

    /// <summary>Records what has come up since the last call. Returns true if there was anything.</summary>
    private bool Look()
    {
        int count = _seen.Count;
        var dialogs = _game.UI.CurrentlyDisplayedDialogs.Values.Where(dialog => dialog.Exists()).ToList();
        foreach (var dialog in dialogs.Where(_met.Add))
        {
            _seen.Add(NameOf(dialog) + (dialogs.Count > 1 ? " (over another)" : ""));
        }

        if (ServiceLocator.UXScripts.ActiveScript is { } script && script != _script)
        {
            _seen.Add(ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(script.EntityTemplateId));
        }

        _script = ServiceLocator.UXScripts.ActiveScript;
        return _seen.Count > count;
    }

    private void Tell(string what)
    {
        Console.WriteLine($"{_match,3} {what}: {string.Join(", ", _seen)}");
        _seen.Clear();
        foreach (string error in _game.Errors.Skip(_errors))
        {
            _errors++;
            Console.WriteLine("      ERROR " + error);
        }
    }

    private void Show(string name) => _game.TakePicture(Path.Combine(_pictures, $"{_match:D2} {name}.png"));
}

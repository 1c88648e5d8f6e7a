using System.Globalization;
using Studio.Engine;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>
/// "seen [DAYS]": simulates that many days of several players with different habits. They deal with everything that comes up, and look around on the
/// home screen. Prints how often each dialog, screen, button, card, match end, tutorial and reminder came up, and which ones never did. If a player
/// gets stuck, a picture is saved in the folder for temporary files.
/// </summary>
internal sealed class SeenTrial : IDisposable
{
    private const int UsualDays = 60;
    private const int UsualTurns = 9;

    /// <summary>In game seconds.</summary>
    private const double Patience = 90;

    private static readonly TimeSpan _usualMatch = TimeSpan.FromMinutes(3.5);

    /// <summary>Buttons that players who only look around must not tap, because they would end the account, the game or the trial.</summary>
    private static readonly string[] _forbidden = ["Delete", "SignOut", "SignIn", "Quit", "Locale", "Language", "Restart", "NewGameButton", "RedButton", "AgreeButton", "Resign", "Leave"];

    /// <summary>
    /// The players: when they start, how many matches they have played, how many they play per visit, and the hours between visits.
    /// </summary>
    private static readonly Habits[] _players =
    [
        new("newcomer", new(2027, 2, 10, 9, 0, 0, TimeSpan.Zero), Played: 0, MatchesPerVisit: 3, HoursAway: 12),
        new("regular", new(2027, 5, 3, 18, 0, 0, TimeSpan.Zero), Played: 60, MatchesPerVisit: 2, HoursAway: 24),
        new("seldom", new(2027, 8, 20, 12, 0, 0, TimeSpan.Zero), Played: 90, MatchesPerVisit: 3, HoursAway: 76),
        new("at weekends", new(2027, 11, 6, 15, 0, 0, TimeSpan.Zero), Played: 30, MatchesPerVisit: 4, HoursAway: 168),
        new("words only", new(2027, 3, 1, 8, 0, 0, TimeSpan.Zero), Played: 40, MatchesPerVisit: 0, HoursAway: 24),
    ];

    private readonly Studio.Game.Tests.Calendar _time;
    private readonly Habits _habits;
    private readonly Sightings _seen;
    private readonly StartedGame _game;
    private readonly WayHome _way;
    private readonly Random _random;
    private readonly HashSet<object> _met = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<(string Match, Type Part)> _parts = [];
    private readonly List<string> _trail = [];
    private int _visits;
    private int _errors;

    private SeenTrial(Habits habits, Sightings seen)
    {
        (_habits, _seen, _time, _random) = (habits, seen, new(habits.Start), new(habits.Played));
        _game = new StartedGame(time: _time) { HasPrompts = true };
        _way = new(_game);
    }

    /// <summary>Returns false if the arguments ask for another command.</summary>
    public static bool Run(string[] args)
    {
        if (args is not ["seen", .. var rest])
        {
            return false;
        }

        double days = rest is [var number, ..] ? double.Parse(number, CultureInfo.InvariantCulture) : UsualDays;
        var seen = new Sightings();
        var lives = _players.Select(habits => Task.Factory.StartNew(() => Live(habits, days, seen), TaskCreationOptions.LongRunning)).ToArray();
        Task.WaitAll(lives);
        seen.Tell();
        return true;
    }

    public void Dispose() => _game.Dispose();

    private static void Live(Habits habits, double days, Sightings seen)
    {
        using var trial = new SeenTrial(habits, seen);
        try
        {
            trial.Play(days);
        }
        catch (Exception e)
        {
            // The other players continue, and what this one has seen still counts.
            Console.WriteLine($"{habits.Name} is stuck at visit {trial._visits}: {e.Message}");
        }
    }

    private void Play(double days)
    {
        _game.Engine.Ticked += Look;
        _game.StartFirstMatch();
        _game.WinMatch();
        _game.Do(() => GameState.Player.Flags[MatchTutorials.MainFlag] = 1);
        if (_habits.Played > 0)
        {
            _game.HavePlayed(_habits.Played);
        }

        _game.Do(() => _seen.Expect("tutorial", GameState.Player.GetEntityTemplatesByTag(EntityTag.Uxscript, includeAbstract: false).Select(script => ET.GetName(script.EntityTemplateId))));
        for (_visits = 1; _visits * _habits.HoursAway <= days * 24; _visits++)
        {
            try
            {
                // Look around first, because events only count matches that are played after joining.
                ComeHome();
                LookAround();
                for (int match = 0; match < _habits.MatchesPerVisit; match++)
                {
                    PlayMatch();
                    ComeHome();
                }
            }
            catch (TimeoutException e)
            {
                // A player who is stuck restarts the game.
                Console.WriteLine($"{_habits.Name}, visit {_visits}: {e.Message}");
            }

            GoAway();
        }
    }

    /// <summary>Turns aren't played, so this calls what the table would call between them.</summary>
    private void PlayMatch()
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
        bool isWon = _random.NextDouble() < 0.55;
        _game.FinishMatch(isWon ? 5100 : 4000, isWon ? 4000 : 5100);
        _game.Do(() => InterstitialPlanner.TryDisplay(InterstitialPlanner.GetMatchPrompt(InterstitialPlanner.BetweenTurns)).WrapErrors());
    }

    private void ComeHome()
    {
        _way.Begin();
        double start = _game.Engine.Clock.RealTime;
        do
        {
            while (!_way.IsHome)
            {
                if (_game.Engine.Clock.RealTime - start > Patience)
                {
                    _game.TakePicture(Path.Combine(Path.GetTempPath(), $"seen {_habits.Name} {_visits}.png"));
                    throw new TimeoutException($"The game is stuck at {_game.Top} on {_game.View} ({_game.View?.State}). {string.Join(' ', _trail.TakeLast(12))} | {string.Join(' ', _way.Taps.TakeLast(6))}");
                }

                if (_game.Find("StorePayButton") is not null || (_game.Top is null && _game.Screen is { State: ScreenState.Shown, MatchEndSequence.IsShowing: false }))
                {
                    // Buy nothing, and leave the match for later.
                    _game.PressBack();
                }
                else if (_game.Screen is null || _game.Top is not ConfirmDialog || !_way.TapAny("RedButton", "GreenButton"))
                {
                    _way.GoOn();
                }

                _way.Wait(0.2);
            }

            // Something else may come up a moment later.
            _way.Wait(1.5);
        }
        while (!_way.IsHome);

        if (_game.FindAll<LobbyCarouselView>() is [var cards, ..] && cards.InFront?.Card is { } card)
        {
            _seen.Add("card", card.Name);
        }

        foreach (var button in _game.FindAll<BaseHUDButton>())
        {
            _seen.Add("button at home", button.GetType().Name);
        }
    }

    /// <summary>Taps random buttons, starting from the home screen.</summary>
    private void LookAround()
    {
        for (int tries = 0; tries < 3; tries++)
        {
            // Start with the front card of the carousel.
            if (tries == 0 && _game.FindAll<LobbyCarouselView>() is [var cards, ..])
            {
                _game.Tap(cards.SceneObject);
                _way.Wait(1);
            }

            for (int depth = 0; depth < 4; depth++)
            {
                var buttons = _game.Do(() => _game.FindAll<Button>()
                    .Where(button => button.IsInteractable && !Array.Exists(_forbidden, word => button.SceneObject.Name.Contains(word, StringComparison.Ordinal)) && _game.IsOnTop(button.SceneObject)).ToList());
                if (buttons.Count == 0)
                {
                    break;
                }

                var button = buttons[_random.Next(buttons.Count)].SceneObject;
                _trail.Add(button.Name);
                _game.Tap(button);
                _way.Wait(0.8);
            }

            ComeHome();
        }
    }

    /// <summary>Closes the game for some hours, and counts the notifications that the device shows meanwhile.</summary>
    private void GoAway()
    {
        _met.Clear();
        string plan = Path.Combine(_game.Game.DataFolder, "notifications.json");
        _game.Close();
        var now = _time.GetUtcNow();
        _time.Ahead += TimeSpan.FromHours(_habits.HoursAway);
        foreach (var call in ((List<object?>)Json.Read(File.ReadAllText(plan))!).Cast<Dictionary<string, object?>>().Where(call => call.SafeGetDateTime("time") <= _time.GetUtcNow().UtcDateTime))
        {
            _seen.AddReminder(call.SafeGetString("text"));
        }

        _game.OpenAgain();
        _game.Engine.Ticked += Look;
        _errors = 0;
        _game.StartToScreen();
    }

    /// <summary>Called after each frame.</summary>
    private void Look()
    {
        if (GameState.Player is null || ServiceLocator.UI is not { HasScreen: true } ui)
        {
            return;
        }

        foreach (var dialog in ui.CurrentlyDisplayedDialogs.Values.Where(dialog => dialog.Exists() && _met.Add(dialog)))
        {
            string layout = dialog.BaseParameters.AssetName.Split('/')[^1];
            _seen.Add("dialog", dialog.GetType().Name);
            if (layout != dialog.GetType().Name)
            {
                _seen.Add("dialog", $"{dialog.GetType().Name} {layout}");
            }
        }

        if (ui.ActiveScreen is { State: ScreenState.Shown } view && _met.Add(view))
        {
            _seen.Add("screen", view.GetType().Name);
        }

        if (ServiceLocator.UXScripts.ActiveScript is { } script && _met.Add(script))
        {
            _seen.Add("tutorial", ET.GetName(script.EntityTemplateId));
        }

        if (ui.ActiveScreen is GameScreenView { MatchEndSequence: { IsShowing: true } end })
        {
            foreach (var part in end.Shown.Where(part => _parts.Add((end.Summary.matchId, part))))
            {
                _seen.Add("end of a match", part.Name);
            }
        }

        foreach (string error in _game.Errors.Skip(_errors))
        {
            _errors++;
            Console.WriteLine($"{_habits.Name}, visit {_visits}: {error}");
        }
    }

    private sealed record Habits(string Name, DateTimeOffset Start, int Played, int MatchesPerVisit, double HoursAway);
}

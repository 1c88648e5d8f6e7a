using System.Globalization;
using System.Numerics;
using Studio.Backend;
using Studio.Engine;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>
/// "stranger FOLDER SEED": plays the whole game from its first start like someone who has never seen it. Selects dice that score, otherwise taps the
/// most striking button, otherwise the middle of the screen, and closes offers. Everything is tapped only once. After each match the game is closed
/// and started again. Saves pictures of each step; at the end, prints errors from the log and the moments at which the player was stuck.
/// </summary>
public sealed class StrangerTrial : IDisposable
{
    private const int Matches = 3;

    /// <summary>In game seconds.</summary>
    private const double Patience = 40;

    /// <summary>Seconds within which a tap must have an effect. A button may wait for the services.</summary>
    private const double Answer = 6;

    private const int LooksBeforeTap = 3;

    private static readonly Vector2 Middle = new(0, 0);

    private readonly string _data = Directory.CreateTempSubdirectory("stranger-").FullName;
    private readonly string _pictures;
    private readonly Random _random;
    private readonly List<string> _problems = [];
    private readonly RunningBackend _services;
    private HeadlessHost _host = null!;
    private EngineApp _engine = null!;
    private GameApp _game = null!;
    private int _steps;

    /// <summary>Value of the die that was selected last: three of a kind only score if all three are selected.</summary>
    private int _lastDie;

    private StrangerTrial(string pictures, int seed)
    {
        _pictures = pictures;
        _random = new Random(seed);
        _services = Task.Run(() => BackendApp.Start(Path.Combine(_data, "services"))).Result;
    }

    private string Screen => ServiceLocator.UI.ActiveScreen?.Id ?? "";

    /// <summary>Returns false if the arguments ask for another command.</summary>
    public static bool Run(string[] args)
    {
        if (args is not ["stranger", .. var rest])
        {
            return false;
        }

        using var trial = new StrangerTrial(rest.FirstOrDefault() ?? "stranger", int.Parse(rest.ElementAtOrDefault(1) ?? "1", CultureInfo.InvariantCulture));
        for (int match = 1; match <= Matches && trial._problems.Count == 0; match++)
        {
            trial.Open();
            trial.PlayMatch();
            trial.Close();
        }

        trial._problems.ForEach(Console.WriteLine);
        Console.WriteLine($"{trial._steps} steps, {trial._problems.Count} problems");
        System.Environment.ExitCode = trial._problems.Count == 0 ? 0 : 1;
        return true;
    }

    public void Dispose()
    {
        Task.Run(async () => await _services.DisposeAsync()).Wait();
        Directory.Delete(_data, recursive: true);
    }

    private void Open()
    {
        _host = new HeadlessHost(540, 960);
        _engine = new EngineApp(_host);
        _engine.Layouts.Types.Add(typeof(MainGame).Assembly);
        _game = new GameApp(_engine, Path.Combine(_data, "game"));
        _game.Settings = _game.Settings with { ServiceAddress = _services.Address };
        _game.Random = _random;
        _game.Log.Appenders += (logger, level, message) =>
        {
            if (level >= LogLevel.Error)
            {
                _problems.Add($"Step {_steps}: {logger.Name}: {message}");
            }
        };
        _game.Do(MainGame.Open);
    }

    private void Close()
    {
        _game.Do(_engine.Quit);
        _game.FinishSaving();
        _game.Dispose();
        _engine.Dispose();
    }

    /// <summary>Plays from the start of the game until the lobby is shown again after a match.</summary>
    private void PlayMatch()
    {
        bool hasPlayed = false;
        double lastChange = 0;
        string last = "";
        int looks = 0;
        while (true)
        {
            Wait(0.7);
            if (hasPlayed && Screen == MainScene.LobbyScreenViewId && FindButton() is not null)
            {
                break;
            }

            hasPlayed |= Screen == MainScene.GameScreenViewIdDefault;
            var (name, place) = _game.Do(Choose);
            string now = $"{Screen} {name} {place}";
            looks = now == last ? looks + 1 : 1;
            lastChange = now == last ? lastChange : _engine.Clock.Time;
            last = now;
            Show(name);
            if (_engine.Clock.Time - lastChange > Patience)
            {
                _problems.Add($"Step {_steps}: stuck on {Screen}, even after {name}");
                return;
            }

            if (looks == LooksBeforeTap || place == Middle)
            {
                // By now the screen has stopped moving, and no celebration covers it.
                Tap(place);
            }
            else if (_engine.Clock.Time - lastChange > Answer)
            {
                _problems.Add($"Step {_steps}: a tap on {name} has no effect on {Screen}");
                return;
            }
        }

        Wait(3);
        Show("home");
    }

    /// <summary>Runs frames in real time, because the services respond in real time.</summary>
    private void Wait(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1 / 60.0)
        {
            _game.Advance(1 / 60.0);
            Thread.Sleep(1);
        }
    }

    private void Tap(Vector2 place)
    {
        var (scale, origin) = _engine.View;
        _host.PostClick(origin.X + place.X * scale, origin.Y - place.Y * scale);
        Wait(0.1);
    }

    private void Show(string name) =>
        _host.SavePng(Path.Combine(_pictures, string.Create(CultureInfo.InvariantCulture, $"{++_steps:D3} {Screen} {name}.png")));

    private (string Name, Vector2 Place) Choose()
    {
        float tray = _engine.Scene.Roots.SelectMany(root => root.Subtree(false)).FirstOrDefault(thing => thing.Name == "Tray")?.Transform.Position.Y ?? 0;
        var dice = Reachable<GameDice>().Where(die => die.Thing is { IsSelected: false } && MathF.Abs(die.Place.Y - tray) < 150)
            .OrderBy(die => die.Thing.DiceValue != _lastDie).ToList();
        var scoring = dice.Count == 0 ? [] : ServiceLocator.Zomper.GetScoresForDice(dice.Select(die => die.Thing.DiceValue), out _).SelectMany(score => score.Dice).ToList();

        // During the tutorial, only the dice that the fox asks for can be tapped.
        bool isLed = _engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<MatchTutorialLayer>()).Any(layer => layer.Hand.SceneObject.ActiveInHierarchy);
        if (dice.Find(die => die.Thing.IsClickable && (isLed || die.Thing.IsHighlighted || die.Thing.DiceValue == _lastDie || scoring.Contains(die.Thing.DiceValue))) is { Thing: not null } wanted)
        {
            _lastDie = wanted.Thing.DiceValue;
            return ($"die {wanted.Thing.DiceValue}", wanted.Place);
        }

        _lastDie = 0;

        // Leave the word game, which takes too long. Bank the points if only a few dice are left.
        return FindButton("HomeButton", "NewGameButton", Screen == MainScene.LetrixGameViewId ? "BackButton" : "", dice.Count is > 0 and <= 3 ? "SubmitButton" : "") ?? ("middle", Middle);
    }

    /// <summary>Returns the most striking button: large and coloured, preferably yellow.</summary>
    private (string Name, Vector2 Place)? FindButton(params string[] preferred)
    {
        var buttons = _game.Do(() => Reachable<Button>().Where(button => button.Thing is { IsInteractable: true, IsBusy: false }).ToList());
        bool isOffer = buttons.Exists(button => button.Thing.SceneObject.Name == "BuyButton");
        var best = buttons.Find(button => isOffer ? button.Thing.SceneObject.Name == "CloseButton" : preferred.Contains(button.Thing.SceneObject.Name));
        best = best.Thing is null ? buttons.Where(button => Attraction(button.Thing) > 0).OrderByDescending(button => Attraction(button.Thing)).FirstOrDefault() : best;
        return best.Thing is null ? null : (best.Thing.SceneObject.Name, best.Place);
    }

    private static float Attraction(Button button)
    {
        if (button.GetComponent<Panel>()?.Style is not { Gloss: true, Face: [var color, ..] })
        {
            return 0;
        }

        color.ToHsv(out float hue, out float saturation, out _);
        var size = button.Transform.Size;
        return saturation < 30 || size.X * size.Y < 15_000 ? 0 : size.X * size.Y * (hue is > 40 and < 65 ? 4 : 1);
    }

    private IEnumerable<(T Thing, Vector2 Place)> Reachable<T>() where T : Component
    {
        foreach (var thing in _engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<T>()))
        {
            var corners = thing.Transform.WorldCorners();
            var place = new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
            var touched = _engine.Input.ObjectAt(place);
            while (touched is not null && touched != thing.SceneObject)
            {
                touched = touched.Parent;
            }

            if (touched is not null)
            {
                yield return (thing, place);
            }
        }
    }
}

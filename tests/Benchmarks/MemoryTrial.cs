using System.Diagnostics;
using System.Globalization;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>
/// "memory [MATCHES]": plays matches in a window of the usual size. After each match, visits the home screen, some dialogs, the album, the temple and
/// the daily word game, and resizes the window. Prints the game's memory and processor time after every ten matches.
/// </summary>
internal sealed class MemoryTrial : IDisposable
{
    private const int MostMegabytes = 550;
    private const int UsualMatches = 100;
    private const int Step = 10;

    private static readonly string[] _tabs = ["AlbumTabButton", "LeaguesTabButton", "CosmeticsTabButton", "DecorationTabButton", "AchievementsTabButton", "EventsTabButton", "HomeTabButton"];

    private static readonly Func<Task>[] _dialogs =
    [
        () => SettingsDialog.Display(), () => ShopDialog.Display(ShoppingContext.Default, "memory"), () => LocaleDialog.Display(), () => TeamDialog.Display(),
    ];

    /// <summary>A Friday, when the temple is open.</summary>
    private readonly StartedGame _game = new(time: new Studio.Game.Tests.Calendar(new(2027, 2, 12, 12, 0, 0, TimeSpan.Zero)));

    /// <summary>Returns false if the arguments ask for another command.</summary>
    public static bool Run(string[] args)
    {
        if (args is not ["memory", .. var rest])
        {
            return false;
        }

        using var trial = new MemoryTrial();
        trial.Play(rest is [var matches] ? int.Parse(matches, CultureInfo.InvariantCulture) : UsualMatches);
        return true;
    }

    public void Dispose() => _game.Dispose();

    private void Play(int matches)
    {
        _game.StartAtHome(matches: 60);
        _game.Host.Resize(540, 960);
        _game.Engine.FramesPerDrawing = 2;
        Tell(0);
        for (int match = 1; match <= matches; match++)
        {
            PlayMatch();
            LookAround(match);
            Resize(match);
            if (match % Step == 0)
            {
                Tell(match);
            }
        }

        Bench.Count($"Megabytes after {matches} matches", Megabytes, MostMegabytes);
    }

    private static long Megabytes => System.Environment.WorkingSet >> 20;

    private static void Tell(int match)
    {
        using var own = Process.GetCurrentProcess();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{match,4} matches {Megabytes,5} MB {ProcessorTime.SecondsOf(own),7:0.0} s CPU time"));
    }

    private void PlayMatch()
    {
        var (id, _) = _game.StartTurn(static _ => { });
        _game.OpenMatch(id);
        _game.Run(2);
        _game.GoHome();
        _game.WinMatch();
        _game.Run(4);
        _game.GoHome();
    }

    private void LookAround(int match)
    {
        foreach (string tab in _tabs)
        {
            _game.TapAny(tab);
            _game.Run(0.7);
            _game.GoHome();
        }

        _game.Open(_dialogs[match % _dialogs.Length]);
        _game.GoHome();
        Visit(() => ServiceLocator.Temple.BeginPlay("memory"));
        Visit(() => ServiceLocator.LetrixManager.BeginLetrixGame(KnownETs.LetrixGameBoardLocEasy, "memory", "", false));
    }

    private void Visit(Func<Task> open)
    {
        _game.Open(open);
        _game.Run(1.5);
        while (_game.Top is not null)
        {
            _game.PressBack();
            _game.Run(0.5);
        }

        if (_game.View is ScreenView view and not LobbyScreenView)
        {
            _game.Do(view.Back);
        }

        _game.GoHome();
    }

    /// <summary>Resizes the window as a player does who drags its edge and releases it twice.</summary>
    private void Resize(int match)
    {
        for (int step = 0; step < 10; step++)
        {
            int width = 540 - (((match * 10) + step) % 37 * 4);
            _game.Host.Resize(width, width * 16 / 9);
            _game.Run(step % 5 == 4 ? 0.5 : 0.02);
        }

        _game.Host.Resize(540, 960);
        _game.Run(0.5);
    }
}

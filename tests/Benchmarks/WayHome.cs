using System.Globalization;
using System.Numerics;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>A simulated player who deals with everything that comes up until the next match can start.</summary>
internal sealed class WayHome(StartedGame game)
{
    /// <summary>Buttons that lead on, in order of preference.</summary>
    private static readonly string[] _waysOn =
    [
        "TakeButton", "LeaveButton", "CollectButton", "ClaimButton", "ClaimPrizeButton", "ClaimPage", "ClaimAlbum", "ClimbButton", "GoButton", "GoToAlbum", "ActionButton", "OpenButton", "GotItButton", "Continue", "ContinueButton",
        "IntroButton", "TableButton", "OkButton", "AnewButton", "TapButton", "CloseButton",
    ];

    private double _began;

    /// <summary>What the player has tapped since <see cref="Begin"/>.</summary>
    public List<string> Taps { get; } = [];

    public bool IsHome => game.View is LobbyScreenView && game.Top is null && game.CanReach("NewGameButton");

    private double Now => game.Engine.Clock.RealTime;

    public void Begin()
    {
        Taps.Clear();
        _began = Now;
    }

    /// <summary>Performs one step, such as a tap.</summary>
    public void GoOn()
    {
        if (ServiceLocator.UXScripts.ActiveScript is { EntityTemplateId: not KnownETs.FtueLobbyNewGame })
        {
            Taps.Add("guide");
            game.FollowTutorial();
        }
        else if (game.Top is LeagueReminderDialog)
        {
            // The buttons of this dialog would start the next match.
            Taps.Add("back");
            game.PressBack();
        }
        else if (TapAny("HomeButton") || TapAny(_waysOn))
        {
        }
        else if (game.Top is null && game.Screen is not null)
        {
            // A tap speeds up the animations. Wait for a moment first, since they may be about to finish.
            Wait(0.4);
            if (!TapAny("HomeButton") && !TapAny(_waysOn))
            {
                Taps.Add("beside");
                game.TapAt(new Vector2(0, -940));
            }
        }
        else if (game.Top is not null || game.View is not (LobbyScreenView or GameScreenView or null) || ServiceLocator.UI.ActiveScene is DecorationScene)
        {
            // Tap beside the dialog, and use the back key if that doesn't help.
            bool isTapped = Taps.Count(tap => tap is "beside") % 4 < 3 && game.Top is not null;
            Taps.Add(isTapped ? "beside" : "back");
            if (isTapped)
            {
                game.TapAt(new Vector2(0, -940));
                Wait(0.3);
            }
            else
            {
                game.PressBack();
            }
        }
        else if (TapAny("HomeTabButton"))
        {
        }
        else if (ServiceLocator.UXScripts.IsScriptActive && game.View is LobbyScreenView)
        {
            Taps.Add("skip");
            game.Do(ServiceLocator.UXScripts.ForceCompleteCurrentScript);
        }
    }

    /// <summary>Taps the first of these buttons that isn't covered. A list may contain several with the same name.</summary>
    public bool TapAny(params string[] ids)
    {
        var found = game.Do(() => game.Engine.Scene.Roots.SelectMany(root => root.Subtree(false))
            .Where(part => part.ActiveInHierarchy && ids.Contains(part.Name)).OrderBy(part => Array.IndexOf(ids, part.Name)).FirstOrDefault(game.IsOnTop));
        if (found is not null)
        {
            Taps.Add(string.Create(CultureInfo.InvariantCulture, $"{found.Name}@{Now - _began:0.0}"));
            game.Tap(found);
        }

        return found is not null;
    }

    /// <summary>Runs frames in real time, because the services respond in real time.</summary>
    public void Wait(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1 / 60.0)
        {
            game.Run(1 / 60.0);
            Thread.Sleep(1);
        }
    }
}

/*
 * Opens the developer tools in the running game in all the ways a developer can, presses each
 * tool, and checks that a release build keeps them shut. Open always starts from a closed screen
 * and returns fresh buttons, while Leave closes the tools by their own button. Hold and Lift post
 * raw touches to the host, and these take effect while the game runs. Tools may restart or stop
 * the game, so the tests wait for a state instead of relying on the previous dialog.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The developer tools in the whole game.</summary>
public sealed class DeveloperToolsTest : IDisposable
{
    /// <summary>Tools that are expected to log errors.</summary>
    private static readonly string[] _reporting = ["Panic", "Restart App", "Skip tutorials", "Inline Loot", "Rwrd Ltv Logs", "Null reference"];

    private readonly StartedGame _game = new(isForDevelopers: true);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(250)]
    public void Every_developer_tool_works_and_only_the_panic_button_stops_the_game(int matches)
    {
        _game.StartAtHome(matches);
        List<string> wrong = [];
        int count = Open().Count;
        for (int i = 0; i < count; i++)
        {
            // Fetched again for each tool, because the last one may have closed the dialog or
            // restarted the game. The index relies on the buttons keeping their order.
            var button = Open()[i];
            // Read before the click, which may destroy the button.
            string label = button.Label.Text;
            // Errors up to here belong to earlier tools and are skipped below.
            int errors = _game.Errors.Count();
            _game.Do(button.GetComponent<Button>()!.SimulateClick);
            _game.Run(1.5);
            // Catches both mistakes: another tool that stops the game, and a panic button that
            // doesn't.
            if (MainGame.Instance.IsPanicked != (label == "Panic"))
            {
                wrong.Add($"{label}: {MainGame.Instance.LastPanickMessage}");
            }

            if (!_reporting.Contains(label))
            {
                wrong.AddRange(_game.Errors.Skip(errors).Select(error => $"{label}: {error}"));
            }

            if (MainGame.Instance.IsPanicked)
            {
                // Without a restart, the tools after this one could not be tried.
                _game.Do(MainGame.Instance.Restart);
                _game.Run(0.1);
            }

            WaitForScreen();
        }

        // Failures are collected, so that one run names every broken tool.
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [Fact]
    public void Developer_tools_open_from_settings_a_five_finger_touch_and_the_error_screen()
    {
        _game.StartAtHome(matches: 42);
        _game.Open(() => SettingsDialog.Display());
        _game.Tap("DeveloperSettingsButton");
        Leave();

        Hold(fingers: 5);
        _game.Run(1);
        // Checked while the fingers are still down: holding them must not open a second dialog.
        Assert.Single(_game.FindAll<DeveloperSettingsDialog>());
        Lift(fingers: 5);
        Leave();

        _game.Do(() => MainGame.Instance.Panic("Oh", "It broke", "It broke", PanicSolution.Restart));
        _game.Run(1);
        _game.Tap("DeveloperSettingsButton");
        Leave();
    }

    /// <summary>A start may fail because of a setting that a developer has changed, such as the time.</summary>
    [Fact]
    public void After_a_failed_start_the_developer_tools_show_device_details_and_can_reset_the_time()
    {
        // Without a connection the start fails, which leads to the error screen.
        _game.IsOnline = false;
        _game.Do(MainGame.Open);
        _game.WaitUntil(() => MainGame.Instance.IsPanicked);
        // An offset other than zero, so that the reset below has something to undo.
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(28)));
        _game.Run(1);
        _game.Tap("DeveloperSettingsButton");
        _game.WaitUntil(() => _game.Find<DeveloperSettingsDialog>().DebugText!.Text.Contains("Built On", StringComparison.Ordinal), 10, "The tools tell nothing");
        // Single fails if the label is missing or appears twice.
        _game.Do(_game.FindAll<DeveloperSettingsButton>().Single(button => button.Label.Text == "Time Override").GetComponent<Button>()!.SimulateClick);
        _game.WaitUntil(() => _game.Top is TimeTestDialog);
        _game.Tap("ResetButton");
        Assert.Equal(TimeSpan.Zero, _game.Do(ServiceLocator.Time.GetTimeOffset));
    }

    [Fact]
    public void Setting_a_resource_to_an_extreme_amount_does_not_break_the_game()
    {
        _game.StartAtHome(matches: 42);
        foreach (var resource in GameState.Player.GetEntityTemplatesByTag(EntityTag.Resource, includeAbstract: false))
        {
            // The step from the highest to the lowest value is a difference that doesn't fit into
            // an int. The 5 comes last, so that each resource ends with an ordinary amount.
            foreach (int amount in new[] { int.MaxValue, int.MinValue, 5 })
            {
                _game.Finish(() => AdminCommand.SetResource(resource.EntityTemplateId, amount).Enqueue());
            }
        }

        Assert.False(MainGame.Instance.IsPanicked, MainGame.Instance.LastPanickMessage);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Players_cannot_open_the_developer_tools_in_a_release_build()
    {
        _game.StartAtHome(matches: 42);
        // Changed after the start, so the tools have to look at the setting when they are opened,
        // not just when the game starts.
        _game.Game.Settings = _game.Game.Settings with { IsReleaseBuild = true };
        _game.Open(() => SettingsDialog.Display());
        Assert.Null(_game.Find("DeveloperSettingsButton"));
        // Hiding the button is not enough: opening the dialogs from code must do nothing either.
        _game.Do(DeveloperSettingsDialog.Display);
        _game.Do(WordLevelsDialog.Display);
        Assert.IsType<SettingsDialog>(_game.Top);
        Hold(fingers: 5);
        _game.Run(1);
        Lift(fingers: 5);
        _game.Do(() => MainGame.Instance.Panic("Oh", "It broke", "It broke", PanicSolution.Restart));
        _game.Run(1);
        // Shows that the error screen is really open. Otherwise the missing developer button would
        // prove nothing.
        Assert.NotNull(_game.Find("ReportButton"));
        Assert.Null(_game.Find("DeveloperSettingsButton"));
        Assert.Empty(_game.FindAll<DeveloperSettingsDialog>());
        // The refused dialog for word levels must not have written its data either.
        Assert.Empty(Directory.GetFiles(_game.Game.DataFolder, "WordLevelData*"));
    }

    /// <summary>Closes the settings with their close button, which must not be covered.</summary>
    private void Leave()
    {
        _game.WaitUntil(() => _game.Top is DeveloperSettingsDialog, 10, "The tools do not open");
        var dialog = _game.Top!;
        _game.Run(0.5);
        _game.Tap(dialog.SceneObject.Find("CloseButton")!);
        // Waits until no settings dialog is left anywhere, not just until another one is on top.
        _game.WaitUntil(() => !_game.FindAll<DeveloperSettingsDialog>().Any(), 10, "The tools do not close");
    }

    private void Hold(int fingers) => Touch(HostEventKind.PointerDown, fingers);

    private void Lift(int fingers) => Touch(HostEventKind.PointerUp, fingers);

    private void Touch(HostEventKind kind, int fingers)
    {
        for (int finger = 1; finger <= fingers; finger++)
        {
            // Fingers are numbered from 1 and placed 10 apart, the fifth at (50, 4). Lift uses the
            // same numbers as Hold, so it releases the same fingers.
            _game.Host.Post(new HostEvent(kind, finger, new(finger * 10, 4)));
        }

        _game.Run(0.1);
    }

    /// <summary>Reopens the settings, and returns their buttons.</summary>
    private List<DeveloperSettingsButton> Open()
    {
        CloseAll();
        _game.Do(DeveloperSettingsDialog.Display);
        _game.WaitUntil(() => _game.Top is DeveloperSettingsDialog);
        // Hidden buttons are left out, since a developer couldn't press them.
        return [.. _game.Top!.SceneObject.GetComponentsInChildren<DeveloperSettingsButton>().Where(button => button.SceneObject.ActiveSelf)];
    }

    /// <summary>Some buttons restart the game.</summary>
    private void WaitForScreen() => _game.WaitUntil(() => GameState.LoadComplete && _game.View is not null);

    private void CloseAll()
    {
        // Closing one dialog may reveal or open another, so this repeats, but at most twenty
        // times.
        for (int i = 0; i < 20 && _game.Top is not null; i++)
        {
            _game.Do(_game.UI.CloseOpenDialogs);
            _game.Run(0.4);
        }
    }
}

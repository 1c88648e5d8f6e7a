/*
 * Pins down how the simulation runs commands: when they run, in what order listeners and callers
 * hear of them, and what happens to the queue, the saves and the game when one is slow or fails.
 * Enqueue runs a command at once if nothing is in its way, so many tests check results right after
 * it without awaiting. Tests that depend on order let callbacks append to the shared list and
 * compare it at the end. xUnit creates the class anew for each test, so device and list start
 * fresh.
 */
namespace Studio.Game.Tests;

public sealed class LocalSimulationManagerTest : IDisposable
{
    private readonly TestDevice _device = TestDevice.Start();
    private readonly List<string> _order = [];

    public void Dispose() => _device.Dispose();

    [Fact]
    public void A_command_runs_notifies_listeners_and_completes_before_enqueue_returns()
    {
        CommandProcessedModelEvent.Subscribe(_device.Player, _ => _order.Add("told"));
        ServiceLocator.ViewEvents.OnAnyEvent += evt => _order.Add(evt.CommandEnqueued.CommandName);
        var command = TestCommand.Create(() => _order.Add("run"));
        _ = Answer(command);

        async Task Answer(PlayerCommand sent)
        {
            var result = await sent.Enqueue();
            // Nobody awaits this task, so a failure here shows up as a missing "answered" in the
            // list.
            Assert.Same(sent.Header, result.ForCommand);
            _order.Add("answered");
        }

        // The continuation in Answer runs after Enqueue has returned.
        Assert.Equal(["run", "told", "Dummy", "answered"], _order);
    }

    [Fact]
    public void Commands_enqueued_by_an_event_run_together_in_the_next_batch()
    {
        var times = new List<DateTime>();
        _device.Player.Subscribe(ModelEvent.ModelEventTypeOneofCase.PiggyBankFilled, _ =>
        {
            _order.Add("event");
            for (int i = 0; i < 3; i++)
            {
                // The clock moves between the three commands, yet they must see one and the same
                // CurrentTime when they run.
                _device.App.Clock.Advance(1);
                TestCommand.Create((_, context) =>
                {
                    _order.Add("next");
                    times.Add(context.CurrentTime);
                    return Task.FromResult(PlayerCommandResult.OK());
                }).Enqueue();
            }
        });

        TestCommand.Create(player =>
        {
            // The event is raised first but delivered after the parent has ended, hence "parent"
            // before "event". The child, enqueued before that delivery, still runs ahead of the
            // listener's three commands.
            PiggyBankFilledModelEvent.Raise(player);
            TestCommand.Create(() => _order.Add("child")).Enqueue();
            _order.Add("parent");
        }).Enqueue();

        Assert.Equal(["parent", "event", "child", "next", "next", "next"], _order);
        Assert.Single(times.Distinct());
    }

    [Fact]
    public void An_endless_command_chain_is_cut_off_and_resumes_with_the_next_command()
    {
        int runs = 0;
        async Task Repeat()
        {
            // Each answer leads to another command, so without a limit this would not end.
            while ((await TestCommand.Create(() => runs++).Enqueue()).Successful)
            {
            }
        }

        TestCommand.Create(() => _ = Repeat()).Enqueue();
        Assert.Equal(10, runs);
        Assert.Contains(_device.Log, line => line.Contains("a chained event depth of 10 and gave up") && line.EndsWith("[Studio.Game.Tests.TestCommand, ]"));

        _device.SetFlag("next", 1);
        // The command left waiting by the cut-off runs now, followed by ten more in the chain: 10
        // + 1 + 10 = 21.
        Assert.Equal(21, runs);
        Assert.False(MainGame.Instance.IsPanicked);
    }

    [Fact]
    public async Task A_failed_command_stops_its_batch_and_the_game()
    {
        var counted = new List<StatsAction>();
        ServiceLocator.Analytics.Counted += (action, properties) => counted.Add(action);
        Task<PlayerCommandResult>[] answers = [];
        int told = 0;
        _ = TestCommand.Create(player =>
        {
            // Subscribed while the outer command is still running, so that one is counted as well.
            // The total of three is the outer command, "first" and the failing one; "third" is not
            // reached.
            CommandProcessedModelEvent.Subscribe(player, _ => told++);
            answers =
            [
                SetFlagCommand.Create("first", 1).Enqueue(),
                TestCommand.CreateFailing("no such dice").Enqueue(),
                SetFlagCommand.Create("third", 1).Enqueue(),
            ];
        }).Enqueue();

        Assert.True((await answers[0]).Successful);
        Assert.Equal("no such dice", (await answers[1]).ErrorMessage);
        // The command behind the failure gets no answer at all, so awaiting it here would hang the
        // test.
        Assert.False(answers[2].IsCompleted);
        Assert.Equal(0, _device.Player.GetFlag("third", 0));
        Assert.Equal(3, told);
        Assert.Equal([StatsAction.command_failed], counted);
        Assert.Equal(
            ("An error occurred, please restart Zomper.", "no such dice"),
            (MainGame.Instance.LastPanickBody, MainGame.Instance.LastPanickMessage));
        // Once the game has stopped, a new command is answered at once as unsuccessful instead of
        // being left pending.
        Assert.False((await SetFlagCommand.Create("later", 1).Enqueue()).Successful);
    }

    [Fact]
    public void Later_commands_and_saves_wait_for_a_slow_command()
    {
        // Keeps the first command open until the test sets a result. Continuations run inside
        // SetResult by default, so the checks can follow it directly.
        var service = new TaskCompletionSource<PlayerCommandResult>();
        var first = TestCommand.Create((_, _) => service.Task).Enqueue();
        var second = SetFlagCommand.Create("second", 1).Enqueue();
        int saves = _device.Player.SaveVersion;
        // The save is put off, not dropped: the version stays the same here and rises by exactly
        // one after the slow command has ended.
        _device.Simulation.ForceSave();
        Assert.Equal(saves, _device.Player.SaveVersion);

        service.SetResult(PlayerCommandResult.OK());

        Assert.True(first.IsCompleted);
        Assert.True(second.IsCompleted);
        Assert.Equal(saves + 1, _device.Player.SaveVersion);
    }

    [Fact]
    public void A_failing_listener_does_not_affect_the_command_or_other_listeners()
    {
        int uploads = _device.Cloud.Uploads;
        CommandProcessedModelEvent.Subscribe(_device.Player, _ =>
        {
            // The player record is already complete at this point, so a player who leaves now loses nothing.
            _device.Simulation.Suspend();
            // If this check fails, its exception is caught like the one below, and the test then
            // fails because "no such widget" is missing from the log.
            Assert.Equal(++uploads, _device.Cloud.Uploads);
            throw new InvalidOperationException("no such widget");
        });
        // Subscribed after the throwing listener, so it shows that the notification goes on past
        // the exception.
        CommandProcessedModelEvent.Subscribe(_device.Player, _ => _order.Add("told"));

        var answer = TestCommand.Create(player => player.Flags["bought"] = 1).Enqueue();

        Assert.True(answer.IsCompletedSuccessfully);
        Assert.Equal(["told"], _order);
        Assert.Contains(_device.Log.Errors, line => line.Contains("no such widget"));
        Assert.False(MainGame.Instance.IsPanicked);
        // A second device on the same cloud and folder has to find the flag in what was stored,
        // not in memory.
        using var restarted = TestDevice.Start(_device.Cloud, _device.App.DataFolder);
        Assert.Equal(1, restarted.Player.GetFlag("bought", 0));
    }

    /// <summary>
    /// The reason selects the command and must also appear in the panic message: a command that
    /// throws, a record that is not implemented, and an envelope with no command set.
    /// </summary>
    [Theory]
    [InlineData("dice lost")]
    [InlineData("RevealLetter")]
    [InlineData("None")]
    public void A_player_record_left_half_changed_by_a_failed_command_is_never_saved(string reason)
    {
        byte[] saved = File.ReadAllBytes(_device.SavePath);
        // A save made from here on would carry a later date, so equal bytes at the end mean that
        // none was written.
        _device.App.Advance(60);

        var command = reason switch
        {
            "RevealLetter" => new PlayerCommand { RevealLetter = new() },
            "None" => new PlayerCommand(),
            _ => TestCommand.Create(player => throw new InvalidOperationException(reason)),
        };
        command.Enqueue();
        // Suspending normally saves the player; after the failure it must leave the file alone.
        _device.Simulation.Suspend();

        Assert.Equal("Oops", MainGame.Instance.LastPanickHeader);
        Assert.Contains(reason, MainGame.Instance.LastPanickMessage);
        Assert.Equal(saved, File.ReadAllBytes(_device.SavePath));
    }

    [Fact]
    public void Commands_enqueued_before_the_player_is_loaded_run_after_loading()
    {
        // Created without Start, so no player is loaded until Init below.
        using var device = new TestDevice();
        var early = SetFlagCommand.Create("early", 1);
        var answer = early.Enqueue();
        Assert.Equal(36, early.Header.SessionId.Length);

        device.Init();
        var first = SetFlagCommand.Create("first", 1);
        first.Enqueue();

        Assert.True(answer.IsCompleted);
        Assert.Equal(1, device.Player.GetFlag("early", 0));
        // Numbering begins with the first command after loading, whatever was enqueued before.
        Assert.Equal(0, first.Header.SequenceId);
        Assert.False(MainGame.Instance.IsPanicked);
    }
}

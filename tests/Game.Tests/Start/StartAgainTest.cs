using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class StartAgainTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Without_services_the_player_is_told_and_can_try_again()
    {
        _game.IsOnline = false;
        _game.Start();
        _game.WaitUntil(() => MainGame.Instance.PanicPopup.SceneObject.ActiveSelf);
        Assert.Equal("No connection", MainGame.Instance.PanicPopup.HeaderText.Text);
        Assert.StartsWith("We can't reach", MainGame.Instance.PanicPopup.BodyText.Text);

        _game.Host.PostKey(Key.Escape);
        _game.Game.Advance(0.1);
        Assert.False(ServiceLocator.UI.IsDialogOpen);

        _game.IsOnline = true;
        var first = MainGame.Instance;
        _game.Game.Do(MainGame.Instance.Restart);
        _game.WaitUntil(() => MainGame.Instance != first);
        _game.WaitForLoad();
        Assert.Equal((false, ""), (MainGame.Instance.IsPanicked, MainGame.Instance.LastPanickMessage));
        _game.WaitUntil(() => ServiceLocator.UI.SceneCanvas.Children.Count > 0);
    }

    [Fact]
    public void What_was_played_is_there_after_a_restart_and_after_the_program_ended()
    {
        _game.Start();
        long id = GameState.Player.Id;
        SetFlag("before_restart");
        _game.Game.Do(MainGame.Instance.Restart);
        _game.WaitUntil(() => !GameState.IsRestarting);
        _game.WaitForLoad();
        Assert.True(GameState.Player.Flags.ContainsKey("before_restart"));

        SetFlag("before_end");
        _game.Reopen();
        _game.Start();
        Assert.Equal(id, GameState.Player.Id);
        Assert.True(GameState.Player.Flags.ContainsKey("before_end"));
    }

    [Fact]
    public async Task Who_waits_for_a_dialog_hears_of_a_restart_also_when_it_was_never_shown()
    {
        _game.Start();
        var answers = _game.Game.Do(() => new[]
        {
            AlertDialog.Display("Shown", ""),
            new AlertDialogParams { Header = "Waits for the first one's layer", DialogLayer = 0 }.Open(),
        });
        Assert.Single(ServiceLocator.UI.QueuedDialogs[0]);
        _game.Game.Do(MainGame.Instance.Restart);
        _game.Game.Advance(0.1);
        _game.WaitForLoad();
        Assert.All(answers, answer => Assert.True(answer.IsCompleted));
        Assert.DoesNotContain(true, await Task.WhenAll(answers));
        Assert.False(ServiceLocator.UI.IsDialogOpen);
    }

    [Theory]
    [InlineData(899, false)]
    [InlineData(901, true)]
    public void A_long_absence_starts_the_game_afresh(int seconds, bool restarts)
    {
        _game.Start();
        Pause(true);
        _game.Engine.Clock.Skip(seconds);
        Pause(false);
        Assert.Equal(restarts, GameState.IsRestarting || !GameState.LoadComplete);
    }

    [Theory]
    [InlineData("Identity")]
    [InlineData("Storage")]
    [InlineData("Social")]
    public void An_answer_to_a_start_that_was_given_up_changes_nothing(string service)
    {
        var answer = new TaskCompletionSource();
        _game.Hold(service, answer.Task);
        _game.Game.Do(MainGame.Open);
        _game.WaitUntil(() => !_game.IsHolding(service));
        _game.Game.Do(MainGame.Instance.Restart);
        _game.WaitUntil(() => !GameState.IsRestarting);
        _game.WaitForLoad();
        Assert.False(MainGame.Instance.IsPanicked);
        var player = GameState.Player;
        var matches = ServiceLocator.Matches;
        var storage = ServiceLocator.StorageManager;

        answer.SetResult();
        for (int i = 0; i < 50; i++)
        {
            _game.Game.Advance(0.02);
            Thread.Sleep(10);
        }

        Assert.Same(player, GameState.Player);
        Assert.Same(matches, ServiceLocator.Matches);
        Assert.Same(storage, ServiceLocator.StorageManager);
        long id = player.Id;
        _game.Reopen();
        _game.Start();
        Assert.Equal(id, GameState.Player.Id);
    }

    private void SetFlag(string name) => _game.Game.Do(() => SetFlagCommand.Create(name, 1).Enqueue().WrapErrors());

    private void Pause(bool paused)
    {
        _game.Host.Post(new HostEvent(paused ? HostEventKind.Paused : HostEventKind.Resumed));
        _game.Game.Advance(0.02);
    }
}

/*
 * Drives RemoteSimulationManager against a fake web server to check how player commands run
 * locally and reach the server. The constructor fills ServiceLocator and performs the handshake,
 * so a test begins with a player and one recorded batch. Commands are then enqueued, and their
 * requests end up in Answer, which stores the parsed batch in _batches and accepts or refuses it
 * depending on _fails. Tests call _app.Advance to let the retries happen.
 */
using System.Net;
using Google.Protobuf;

namespace Studio.Game.Tests;

public sealed class RemoteSimulationManagerTest : IDisposable
{
    private readonly GameApp _app = new();
    private readonly Player _player;
    /// <summary>
    /// Batches in order of arrival, refused attempts included; index 0 is the handshake sent from
    /// the constructor.
    /// </summary>
    private readonly List<PlayerCommandBatch> _batches = [];

    /// <summary>True to make the server's responses fail.</summary>
    private bool _fails;

    /// <summary>
    /// The session tokens and the fake web must be in place before Init, because Init sends the
    /// handshake with them. _fails is still false at this point, so the handshake succeeds and
    /// supplies the player state.
    /// </summary>
    public RemoteSimulationManagerTest()
    {
        Environment.Load("version=1.0.0");
        TestLibrary.Load();
        ServiceLocator.UserAccountManager.UpdateActiveGameAccount(new() { SessionToken = "user" }, new() { SessionToken = "game" });
        ServiceLocator.Requests = new HttpRequestManager(new FakeWeb(Answer));
        ServiceLocator.SimulationManager = new RemoteSimulationManager();
        GameState.ApplicationStartTime = _app.Clock.UtcNow;
        _player = ServiceLocator.SimulationManager.Init(0, "", null!).GetAwaiter().GetResult().PlayerState!;
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_command_runs_locally_at_once_and_completes_when_the_server_accepts_it()
    {
        _fails = true;
        var first = SetFlagCommand.Create("first", 1).Enqueue();
        var second = SetFlagCommand.Create("second", 1).Enqueue();
        // The first command set its flag during Enqueue, while the second waits until the batch of
        // the first is accepted.
        Assert.Equal((1, 0), (_player.GetFlag("first", 0), _player.GetFlag("second", 0)));
        Assert.False(first.IsCompleted);

        _fails = false;
        _app.Advance(0.2);

        Assert.True(first.IsCompleted);
        Assert.True(second.IsCompleted);
        // 0 is the handshake, 1 appears twice because the refused batch is sent again, and 2
        // follows once 1 is accepted.
        Assert.Equal([0, 1, 1, 2], _batches.SelectMany(batch => batch.Commands).Select(command => command.Header.SequenceId));
        Assert.Equal(_batches[1].Header.BatchId, _batches[2].Header.BatchId);
        Assert.All(_batches, batch => Assert.Equal(("game", "user"), (batch.Header.SessionToken, batch.Header.AccountSessionToken)));
    }

    [Fact]
    public async Task The_game_stops_when_the_server_never_accepts_a_command()
    {
        _fails = true;
        _ = SetFlagCommand.Create("flag", 1).Enqueue();
        // 100 steps of 0.05 move the clock by 5 seconds, enough for the attempts to run out.
        for (int i = 0; i < 100; i++)
        {
            _app.Advance(0.05);
        }

        // Four more attempts, each with three retries of the request itself.
        Assert.Equal(1 + 16, _batches.Count);
        Assert.Equal("Failed to process command", MainGame.Instance.LastPanickMessage);
        Assert.False((await SetFlagCommand.Create("flag", 2).Enqueue()).Successful);
    }

    [Fact]
    public void A_command_that_fails_locally_stops_its_batch_but_is_still_sent_to_the_server()
    {
        CommandProcessedModelEvent.Subscribe(_player, EnqueueThree);
        SetFlagCommand.Create("zeroth", 1).Enqueue();

        // Enqueues while another command is being processed, so that the three commands share one
        // batch. Unsubscribing first keeps their own processed events from calling this handler
        // again.
        void EnqueueThree(ModelEvent evt)
        {
            CommandProcessedModelEvent.Unsubscribe(_player, EnqueueThree);
            SetFlagCommand.Create("first", 1).Enqueue();
            new PlayerCommand { GrantResource = new() { ResourceEtid = 1 } }.Enqueue();
            SetFlagCommand.Create("third", 1).Enqueue();
        }

        Assert.Equal((1, 0), (_player.GetFlag("first", 0), _player.GetFlag("third", 0)));
        Assert.Equal("1 is not a resource", MainGame.Instance.LastPanickMessage);
        Assert.Equal(3, _batches[^1].Commands.Count);
    }

    private HttpResponseMessage Answer(HttpRequestMessage request)
    {
        var batch = PlayerCommandBatch.Parser.ParseFrom(request.Content!.ReadAsStream());
        // Recorded before _fails is checked, so that tests can count refused attempts too.
        _batches.Add(batch);
        if (_fails)
        {
            return new HttpResponseMessage(HttpStatusCode.ServiceUnavailable);
        }

        var result = new PlayerCommandBatchResult { AllSuccessful = true };
        foreach (var command in batch.Commands)
        {
            // The header ties a result to its command; a player state is returned only for a
            // handshake.
            result.Results.Add(new PlayerCommandResult
            {
                ForCommand = command.Header,
                InitialHandshakeResult = command.InitialHandshake is null ? null : new() { PlayerState = new() },
            });
        }

        return new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(result.ToByteArray()) };
    }
}

/*
 * Tests the command endpoint, which receives batches of player commands as protobuf messages. One
 * test drives it through the real game classes, set up by Start, and the others build batches with
 * MakeBatch, send them with Post and parse the answer with Read. All tests share one backend and
 * its stored players, so each test opens sessions for player IDs that no other test here uses.
 * Within a session, the sequence ID of the first command has to grow from batch to batch, and
 * MakeBatch leaves it at its default.
 */
using System.Net;
using System.Net.Http.Headers;
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class CommandServiceTest(TestBackend backend) : IClassFixture<TestBackend>
{
    private const long PlayerId = 4711;
    /// <summary>
    /// With ExpectContinue, the client waits for the server's consent before it sends a body. This
    /// lets the server refuse a body that is too large with a status code, where the connection
    /// could otherwise break during the upload.
    /// </summary>
    private readonly HttpClient _client = new() { DefaultRequestHeaders = { ExpectContinue = true } };

    [Fact]
    public async Task Changes_made_by_commands_are_kept_after_the_game_restarts()
    {
        var session = await backend.Sessions.Open(PlayerId, PlayerId);
        using (var game = new GameApp())
        {
            var player = await Start(game, session);
            var first = SetFlagCommand.Create("tutorial_complete", 1).Enqueue();
            var second = SetForeignGameStateKeyCommand.Create("key", "value").Enqueue();
            Assert.True((await first).Successful);
            Assert.True((await second).Successful);
            Assert.True(player.HasCompletedTutorial);
        }

        // A new game with a new simulation manager has no state from before, so the flag and the
        // key can only come from the services.
        using var restarted = new GameApp();
        var found = await Start(restarted, session);
        Assert.Equal(PlayerId, found.Id);
        Assert.True(found.HasCompletedTutorial);
        Assert.Equal("value", found.ForeignGameState.Map["key"]);
    }

    [Fact]
    public async Task A_repeated_batch_gets_the_original_response_until_a_newer_batch_arrives()
    {
        var session = await backend.Sessions.Open(1, 1);
        // Both requests send the same bytes, including the batch ID, as a game does that got no
        // answer and tries again.
        var batch = MakeBatch(session, SetFlagCommand.Create("flag", 1));
        var first = await Post(batch.ToByteArray());
        var again = await Post(batch.ToByteArray());
        Assert.Equal(await first.Content.ReadAsByteArrayAsync(), await again.Content.ReadAsByteArrayAsync());

        var next = MakeBatch(session, SetFlagCommand.Create("flag", 2));
        next.Commands[0].Header.SequenceId = 1;
        Assert.True((await Read(await Post(next.ToByteArray()))).AllSuccessful);
        // Once sequence ID 1 has been accepted, the batch with ID 0 is outdated. The handshake
        // below shows that it didn't set the flag back from 2 to 1.
        Assert.False((await Read(await Post(batch.ToByteArray()))).AllSuccessful);

        var last = MakeBatch(session, new PlayerCommand { InitialHandshake = new() });
        last.Commands[0].Header.SequenceId = 2;
        Assert.Equal(2, (await Read(await Post(last.ToByteArray()))).Results[0].InitialHandshakeResult.PlayerState.Flags["flag"]);
    }

    [Fact]
    public async Task A_batch_with_an_unsupported_command_changes_nothing()
    {
        var session = await backend.Sessions.Open(2, 2);
        var refused = await Read(await Post(MakeBatch(session, SetFlagCommand.Create("flag", 1), new PlayerCommand { BeginLevel = new() }).ToByteArray()));
        Assert.False(refused.AllSuccessful);
        // The first command is reported as successful although nothing is saved. Only
        // AllSuccessful tells whether the batch took effect.
        Assert.Equal([true, false], refused.Results.Select(result => result.Successful));

        var handshake = await Read(await Post(MakeBatch(session, new PlayerCommand { InitialHandshake = new() }).ToByteArray()));
        Assert.Empty(handshake.Results.Single().InitialHandshakeResult.PlayerState.Flags);
    }

    [Fact]
    public async Task A_batch_response_contains_the_player_state_only_once()
    {
        var session = await backend.Sessions.Open(6, 6);
        var fill = MakeBatch(session, SetForeignGameStateKeyCommand.Create("key", new string('x', 500_000)));
        Assert.True((await Read(await Post(fill.ToByteArray()))).AllSuccessful);

        // The stored value has 500,000 bytes, which still fits into a request of at most 1 MiB. If
        // each of the 200 handshakes carried its own copy, the answer would have about 100 MB, so
        // the upper limit of 600,000 proves that there is only one.
        var batch = MakeBatch(session, [.. Enumerable.Range(0, 200).Select(_ => new PlayerCommand { InitialHandshake = new() })]);
        batch.Commands[0].Header.SequenceId = 1;
        byte[] answer = await (await Post(batch.ToByteArray())).Content.ReadAsByteArrayAsync();
        Assert.InRange(answer.Length, 500_000, 600_000);
        Assert.Equal(answer, await (await Post(batch.ToByteArray())).Content.ReadAsByteArrayAsync());
    }

    [Fact]
    public async Task Only_the_most_recently_started_game_can_send_commands()
    {
        using var first = new TestGame(backend.Address);
        // The second game uses the data folder of the first, so both act for the same player on
        // one device.
        using var last = new TestGame(backend.Address, first.DataFolder);
        await first.Identify();
        await first.EnterSocial();
        await last.Identify();
        // Identifying alone doesn't replace the other game. Only the later EnterSocial call does.
        Assert.Equal((HttpStatusCode.OK, HttpStatusCode.OK), (await Ask(first), await Ask(last)));

        await last.EnterSocial();
        Assert.Equal((HttpStatusCode.Unauthorized, HttpStatusCode.OK), (await Ask(first), await Ask(last)));

        var other = await backend.Sessions.Open(4, 4);
        // Both tokens are valid here, but they belong to different players.
        Assert.Equal(HttpStatusCode.Unauthorized, await AskAs(last.Accounts.GameSessionToken!, other.UserToken));
        Assert.Equal(HttpStatusCode.Unauthorized, await AskAs("", ""));

        Task<HttpStatusCode> Ask(TestGame game) => AskAs(game.Accounts.GameSessionToken!, game.Accounts.UserSessionToken!);
        // Only the status code is compared, so this shows whether the session is accepted, not
        // whether the command succeeded.
        async Task<HttpStatusCode> AskAs(string gameToken, string userToken) =>
            (await Post(MakeBatch(new Session(gameToken, userToken, default), SetFlagCommand.Create("flag", 1)).ToByteArray())).StatusCode;
    }

    [Fact]
    public async Task Invalid_command_batches_are_refused()
    {
        var session = await backend.Sessions.Open(5, 5);
        var headless = MakeBatch(session, SetFlagCommand.Create("flag", 1));
        headless.Commands[0].Header = null;
        // The first byte, 1, would be a protobuf tag with field number 0, which is not allowed, so
        // parsing fails. An empty body does parse, as a message without any fields, and has to be
        // refused for its missing content.
        Assert.Equal(HttpStatusCode.BadRequest, (await Post([1, 2, 3])).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest, (await Post([])).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest, (await Post(headless.ToByteArray())).StatusCode);
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await Post(new byte[(1 << 20) + 1])).StatusCode);
        // The body is as empty as the one refused with BadRequest above, so the different status
        // shows that the content type is checked first.
        Assert.Equal(HttpStatusCode.UnsupportedMediaType, (await Post([], "application/json")).StatusCode);
    }

    /// <summary>
    /// Prepares the static services of the game and logs the player in. The address, the version
    /// and the accounts must be set before Init, which contacts the services. The returned player
    /// is the live object that later commands change.
    /// </summary>
    private async Task<Player> Start(GameApp game, Session session)
    {
        game.Settings = game.Settings with { CommandServiceUrl = backend.Address + "/Command" };
        Studio.Game.Environment.Load("version=1.0.0");
        ServiceLocator.UserAccountManager.UpdateActiveGameAccount(new() { SessionToken = session.UserToken }, new() { SessionToken = session.GameToken });
        ServiceLocator.SimulationManager = new RemoteSimulationManager();
        GameState.ApplicationStartTime = game.Clock.UtcNow;
        var result = await ServiceLocator.SimulationManager.Init(PlayerId, "1.0.000", null!);
        Assert.True(result.Successful);
        return result.PlayerState!;
    }

    /// <summary>
    /// Gives each command a new header, so a sequence ID must be set after this call. The two
    /// tokens are easily confused: the game token goes into SessionToken, the user token into
    /// AccountSessionToken.
    /// </summary>
    private static PlayerCommandBatch MakeBatch(Session session, params PlayerCommand[] commands)
    {
        foreach (var command in commands)
        {
            command.Header = new() { CommandId = Guid.NewGuid().ToString() };
        }

        return new()
        {
            Header = new() { BatchId = Guid.NewGuid().ToString(), SessionToken = session.GameToken, AccountSessionToken = session.UserToken },
            Commands = { commands },
        };
    }

    private Task<HttpResponseMessage> Post(byte[] body, string contentType = "application/binary") => _client.PostAsync(
        backend.Address + "/Command", new ByteArrayContent(body) { Headers = { ContentType = new MediaTypeHeaderValue(contentType) } });

    /// <summary>
    /// Doesn't look at the status code. An empty answer parses as an empty message instead of
    /// failing.
    /// </summary>
    private static async Task<PlayerCommandBatchResult> Read(HttpResponseMessage answer) =>
        PlayerCommandBatchResult.Parser.ParseFrom(await answer.Content.ReadAsByteArrayAsync());
}

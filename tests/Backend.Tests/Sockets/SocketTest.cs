/*
 * Tests the socket through which a running game hears about other players. Players enter by
 * TestPlayer and connect with TestSocket.Open, which returns only after the services have answered
 * once, so a test can rely on the connection being registered. Presence is checked by registering
 * interest in some ids and then opening or closing the sockets of those players. The remaining
 * tests cover when the services end a connection: a newer session or socket of the same player, or
 * a flood of data.
 */
using System.Net.WebSockets;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class SocketTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task Players_are_notified_when_others_come_online_or_go_offline()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        using var socket = await TestSocket.Open(ana);
        // Nobody is connected yet. The id 5 belongs to neither player and is reported as offline
        // like any other.
        await socket.Send("RegisterForPresence", new() { ["PersonsOfInterest"] = new[] { ben.Id, 5 } });
        Assert.Equal([ben.Id, 5], (await socket.Hear("PresenceResponse")).SafeGetPidList("OfflineUsers")!);
        // Ben is online only inside this block. Leaving it disposes his socket, which causes the
        // update expected after it.
        using (await TestSocket.Open(ben))
        {
            Assert.True((await socket.Hear("PresenceUpdate", update => update.SafeGetLong("PlayerId") == ben.Id)).SafeGetBool("Joined"));
            await socket.Send("Ping", []);
            // Counts the open connections of Ana and Ben. A socket left open by another test on
            // this backend would change the number.
            Assert.Equal(2, (await socket.Hear("Pong")).SafeGetInt("CCU"));
        }

        Assert.False((await socket.Hear("PresenceUpdate")).SafeGetBool("Joined"));

        // The list of players is kept for the next connection.
        using var next = await TestSocket.Open(ana);
        // Ana's second connection replaces her first, which the services then close.
        await socket.WaitForEnd();
        using var back = await TestSocket.Open(ben);
        // Opening a socket registers an empty list, and that must not erase Ben from the list
        // given on the first connection.
        await next.Hear("PresenceUpdate", update => update.SafeGetLong("PlayerId") == ben.Id && update.SafeGetBool("Joined"));
    }

    [Fact]
    public async Task A_blocked_player_sees_the_other_player_as_offline()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        using var cleo = await TestPlayer.Enter(backend.Address);
        using var line = await TestSocket.Open(ben);
        await line.Send("RegisterForPresence", new() { ["PersonsOfInterest"] = new[] { ana.Id, cleo.Id } });
        await line.Hear("PresenceResponse");
        using (await TestSocket.Open(ana))
        {
            Assert.True((await HearOf(ana)).SafeGetBool("Joined"));
            // Before the block Ben can see when Ana was last there. Afterwards the same request
            // returns 0.
            Assert.NotEqual(0, await FindLastSeen());
            await ana.Ask("Match/UpdateBlockList", ("TargetPlayer", ben.Id), ("IsAdd", true));
            // Ana's socket is still open here, so this update comes from the block and not from a
            // lost connection.
            Assert.False((await HearOf(ana)).SafeGetBool("Joined"));
            Assert.Equal(0, await FindLastSeen());
            // Asking anew must not reveal her either: she is listed as offline while connected.
            await line.Send("RegisterForPresence", new() { ["PersonsOfInterest"] = new[] { ana.Id } });
            Assert.Equal([ana.Id], (await line.Hear("PresenceResponse")).SafeGetPidList("OfflineUsers")!);
        }

        // Ana connects before Cleo. The next update is read without a filter, so a message about
        // Ana would arrive first and fail the test.
        using var back = await TestSocket.Open(ana);
        using var other = await TestSocket.Open(cleo);
        Assert.Equal(cleo.Id, (await line.Hear("PresenceUpdate")).SafeGetLong("PlayerId"));

        Task<Dictionary<string, object?>> HearOf(TestPlayer player) => line.Hear("PresenceUpdate", update => update.SafeGetLong("PlayerId") == player.Id);

        async Task<long> FindLastSeen() => (await ben.Ask("ResolveProfiles", ("PlayerIds", new[] { ana.Id }))).RawResponse
            .SafeGetDict("Results")!.SafeGetDict(ana.Id.ToString(System.Globalization.CultureInfo.InvariantCulture))!.SafeGetLong("LastSeenTimestamp");
    }

    [Fact]
    public async Task A_new_session_closes_the_old_socket_and_invalidates_its_token()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var socket = await TestSocket.Open(ana);
        // Has to be read before the second login, which makes this token invalid.
        string oldToken = ana.Game.Accounts.GameSessionToken!;
        // Uses the same data folder as Ana's game, so it identifies as the same player but gets a
        // new session.
        using var elsewhere = new TestGame(backend.Address, ana.Game.DataFolder);
        await elsewhere.Identify();
        Assert.Equal(ana.Id, (await elsewhere.EnterSocial()).Me!.PlayerId);
        await socket.WaitForEnd();
        // The empty token is really sent as such, because AddressOf only falls back to the current
        // token on null.
        foreach (string? token in new[] { oldToken, "x", "" })
        {
            using var refused = new ClientWebSocket();
            await Assert.ThrowsAsync<WebSocketException>(() => refused.ConnectAsync(TestSocket.AddressOf(ana, token), CancellationToken.None));
        }
    }

    [Fact]
    public async Task A_client_that_floods_its_socket_is_disconnected_without_affecting_others()
    {
        using var ben = await TestPlayer.Enter(backend.Address);
        // Stays open during both floods. Its Pong at the end shows that the others were
        // unaffected.
        using var quiet = await TestSocket.Open(ben);
        using var ana = await TestPlayer.Enter(backend.Address);
        using (var socket = await TestSocket.Open(ana))
        {
            // Frames that aren't JSON, or whose payload is a list, are merely ignored. The Pong
            // proves that the line survived them.
            await socket.Send("no command");
            await socket.Send("{\"CommandType\":\"Ping\",\"Payload\":\"[]\"}");
            await socket.Send("Ping", []);
            await socket.Hear("Pong");
            // One message of ten million characters. It isn't awaited, since the services may stop
            // reading before it is sent completely.
            var flood = socket.Send(new string('x', 10_000_000));
            await socket.WaitForEnd();
            // WhenAny doesn't rethrow the error of the interrupted send, and the delay keeps the
            // test from waiting for a send that never ends.
            await Task.WhenAny(flood, Task.Delay(1));
        }

        // The same player may connect again after the first flood. This time the number of
        // messages, up to 2000 tiny ones, must end the connection.
        using (var socket = await TestSocket.Open(ana))
        {
            var flood = Task.Run(async () =>
            {
                for (int i = 0; i < 2000; i++)
                {
                    await socket.Send("{}");
                }
            });
            await socket.WaitForEnd();
            await Task.WhenAny(flood, Task.Delay(1));
        }

        // Sent last, when both floods are over.
        await quiet.Send("Ping", []);
        await quiet.Hear("Pong");
    }
}

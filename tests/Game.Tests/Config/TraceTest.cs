/*
 * Checks when Trace sends its entries, to whom tracing applies, and what the requests contain.
 * Trace is static, so the constructor initializes it again for each test, after it has installed a
 * fake web that records the requests. Entries go through a queue: Log and ErrorLog add to it,
 * Configure supplies the player and the mode, and Pump sends what is waiting.
 */
using System.Net;

namespace Studio.Game.Tests;

public sealed class TraceTest : IDisposable
{
    private readonly GameApp _app = new();
    private HttpStatusCode _status = HttpStatusCode.OK;

    public TraceTest()
    {
        // The status is read at each request, so a test can switch between failure and success
        // while it runs.
        Web = new FakeWeb(_ => new HttpResponseMessage(_status));
        ServiceLocator.Requests = new HttpRequestManager(Web);
        Trace.Init();
    }

    private FakeWeb Web { get; }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Trace_entries_are_held_until_the_player_is_known_and_then_sent_together()
    {
        Trace.Log("one");
        Trace.Log("two", dedupe: true, "key");
        // Dropped because of its key, although its text differs from the entry before.
        Trace.Log("again", dedupe: true, "key");
        Trace.Pump();
        Assert.Empty(Web.Requests);

        _app.Advance(1.5);
        Trace.Configure(107, 5, "1.2.003", Trace.LogModeAlways, null);
        Trace.ErrorLog("bad");
        Trace.Pump();
        // The queue is empty by now, so this must not send a second request.
        Trace.Pump();
        string request = Assert.Single(Web.Requests);
        Assert.StartsWith("POST https://services.pellomar.example/Trace?Action=Trace&__cb=", request);
        Assert.Contains("\"PlayerId\":5,\"AppId\":107,\"ColorCode\":\"", request);
        Assert.EndsWith(
            """
            "TraceEntries":[{"Message":"one","TimeSinceAppStart":0,"DedicatedChannel":false},{"Message":"two","TimeSinceAppStart":0,"DedicatedChannel":false},{"Message":"bad","TimeSinceAppStart":1.5,"DedicatedChannel":true}]}
            """,
            request);
        Assert.DoesNotContain("IsLogs", request);
    }

    [Fact]
    public void In_mode_one_only_a_players_first_session_is_traced()
    {
        // The elements run from left to right and build on each other: player 5 is traced once in
        // mode 1, player 6 has a first session too, and mode 2 traces player 5 again.
        Assert.Equal([1, 0, 1, 1], [Session(5, 1), Session(5, 1), Session(6, 1), Session(5, 2)]);
        Assert.Equal(0, Session(7, 0));

        int Session(long player, int mode)
        {
            Web.Requests.Clear();
            Trace.Configure(107, player, "1", mode, null);
            Trace.Log("x");
            Trace.Pump();
            return Web.Requests.Count;
        }
    }

    [Theory]
    [InlineData(12.34, "Application Resumed After Being Paused - 12.3s")]
    [InlineData(601, null)]
    public void Tracing_stops_after_a_long_pause(double seconds, string? expected)
    {
        Trace.Configure(107, 5, "1", 2, null);
        Trace.PauseStatusChanged(true);
        // The suspension is sent at once, without a call to Pump, since a paused game may not get
        // another chance.
        Assert.Contains("Application Suspended", Assert.Single(Web.Requests));
        _app.Advance(seconds);
        Trace.PauseStatusChanged(false);
        Trace.Log("next");
        Trace.Pump();
        // After the short pause, the resumption and the next entry share the second request. After
        // 601 seconds nothing more is sent.
        Assert.Equal(expected is null ? 1 : 2, Web.Requests.Count);
        Assert.Contains(expected ?? "Suspended", Web.Requests[^1]);
    }

    [Fact]
    public void Failures_to_send_a_trace_are_not_traced_themselves()
    {
        // Feeds the log of the game back into Trace, so a failed request that is logged could
        // cause another trace, and so on.
        _app.Log.Appenders += (_, _, line) => Trace.ErrorLog(line);
        Trace.Configure(107, 5, "1", 2, null);
        _status = HttpStatusCode.BadGateway;
        Trace.Log("lost");
        Play();
        // In 50 steps of 0.1 seconds, the failing entry leads to four requests. Traced failures
        // would add to them.
        Assert.Equal(4, Web.Requests.Count);

        _status = HttpStatusCode.OK;
        Trace.Log("kept");
        Play();
        Assert.Equal(5, Web.Requests.Count);

        void Play()
        {
            for (int i = 0; i < 50; i++)
            {
                Trace.Pump();
                _app.Advance(0.1);
            }
        }
    }

    [Fact]
    public void Long_logs_are_split_into_several_messages()
    {
        string line = new('x', 20000);
        Trace.ManualWrite([line, line, "a", "b"]);
        string request = Assert.Single(Web.Requests);
        Assert.Equal(2, request.Split("\"Message\"").Length - 1);
        Assert.Contains("\"IsLogs\":true", request);
        // The second long line and the short ones share a message, so the text is split between
        // lines.
        Assert.Contains("x\\na\\nb\\n\"", request);
    }
}

/*
 * Checks the path of a log line from a Logger, the device log or the engine to the logging service
 * and to the local log file. The constructor selects the local environment, installs a fake web
 * server and then starts the spooler and the logging configuration, before and after the
 * environment loads. Tests write lines, let time pass with Pass and read what was posted through
 * Sent. LogSpooler keeps the file, which is read back with GrabLogs. Time comes from the clock of
 * the game, so no test really waits.
 */
using System.Net;
using System.Text;
using System.Web;
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class LoggingTest : IDisposable
{
    /// <summary>
    /// The last two digits matter for sampling: the expected results change between the rates 41
    /// and 42.
    /// </summary>
    private const long PlayerId = 142;
    private static readonly Logger _dice = Logger.For("Dice");
    private readonly GameApp _app = new();
    /// <summary>
    /// Read by the fake server at each request, so a test can let the service fail and recover.
    /// </summary>
    private HttpStatusCode _status = HttpStatusCode.OK;

    public LoggingTest()
    {
        // Must be set before Environment.Load, which derives the log level from the name.
        _app.Settings = _app.Settings with { EnvName = "local" };
        Web = new FakeWeb(_ => new HttpResponseMessage(_status));
        ServiceLocator.Requests = new HttpRequestManager(Web);
        LogSpooler.Init();
        LoggingConfigurationManager.EarlyConfigure();
        Environment.Load("version=1.2.3");
        LoggingConfigurationManager.ConfigureLogging();
    }

    private FakeWeb Web { get; }

    /// <summary>
    /// A recorded request ends with its form body. Encoded form data contains no spaces, so the
    /// text after the last space is the whole body, from which the Message field is decoded.
    /// </summary>
    private IEnumerable<string?> Sent => Web.Requests.Select(request => HttpUtility.ParseQueryString(request[(request.LastIndexOf(' ') + 1)..])["Message"]);

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Warnings_and_errors_are_sent_to_the_logging_service_in_batches()
    {
        // The info line must not be sent, so just two messages are expected below.
        _dice.Info("rolled");
        _dice.Warn("odd dice");
        _app.Log.Device.Write(LogType.Exception, "from outside", "at Somewhere");
        // Lines are held for about five seconds: nothing has gone out after 4.9, and both lines
        // have after 5.1.
        Pass(4.9);
        Assert.Empty(Web.Requests);
        Pass(0.2);
        Assert.Equal(["-[Dice] odd dice", "from outside"], Sent);
        Assert.StartsWith("POST https://services.pellomar.example/inputs/", Web.Requests[0]);
        Assert.Contains("/tag/zomper/ application/x-www-form-urlencoded LEVEL=Warning&Message=", Web.Requests[0]);
        // The stack trace has to start at the method that logged the line, without frames of the
        // logger itself. The namespace and class are spelled out here, so renaming either one
        // breaks this check.
        Assert.Contains($"Stack_Trace=Studio.Game.Tests.LoggingTest.{nameof(Warnings_and_errors_are_sent_to_the_logging_service_in_batches)}", Web.Requests[0]);
        Assert.Contains("Application_Version=1.2.003", Web.Requests[1]);
    }

    [Fact]
    public void Errors_logged_by_the_engine_are_sent_to_the_logging_service()
    {
        using var engine = new EngineApp(new HeadlessHost(10, 10));
        engine.Log.ToConsole = false;
        using var game = new GameApp(engine);
        // The second game gets its own request manager, environment and logging setup, in the same
        // order as in the constructor.
        ServiceLocator.Requests = new HttpRequestManager(Web);
        Environment.Load("version=1.2.3");
        LoggingConfigurationManager.ConfigureLogging();
        // The error is logged on another thread, as sound code might do. Join makes sure that the
        // line exists before time moves on.
        var sound = new Thread(() => engine.Log.Error("The sound stopped", new InvalidOperationException("no device")));
        sound.Start();
        sound.Join();
        // Six seconds exceed the sending interval, so the next update sends the line. The
        // exception's message is appended to the text after a colon.
        engine.RunFor(6);
        LoggingConfigurationManager.Update();
        Assert.Equal(["The sound stopped: no device"], Sent);
    }

    [Fact]
    public void Log_lines_that_fail_to_send_are_dropped_and_later_ones_are_sent()
    {
        _status = HttpStatusCode.BadGateway;
        _dice.Error("one");
        // The fake server records a request even if it answers with an error. Two passes give a
        // retry the chance to show up, and "one" still appears once in the result.
        Pass(6);
        Pass(6);
        _status = HttpStatusCode.OK;
        _dice.Error("two");
        Pass(6);
        Assert.Equal(["-[Dice] one", "-[Dice] two"], Sent);
    }

    [Theory]
    [InlineData(10, false)]
    [InlineData(41, false)]
    [InlineData(42, true)]
    [InlineData(100, true)]
    public void Only_sampled_players_send_their_log_lines_but_all_players_store_them(int rate, bool isSent)
    {
        // The samplers that are a bare number, lack a logger or have a negative rate must not
        // disturb the valid one for Dice. The device line has no logger and follows
        // UnstructuredSampleRate.
        GameState.Player = new Player { Id = PlayerId };
        LoggingConfigurationManager.LoadInstrumentationSettings(Json.ReadObject(
            $$"""{"UnstructuredSampleRate": {{rate}}, "Samplers": [7, {"Rate": 5}, {"Logger": "Dice", "Rate": {{rate}}}, {"Logger": "Dice", "Rate": -1}]}""")!);
        _dice.Error("line");
        _app.Log.Device.Write(LogType.Error, "outside");
        Pass(6);
        Assert.Equal(isSent ? ["-[Dice] line", "outside"] : [], Sent);
        // The file receives the line regardless of the sampling rate.
        Assert.Contains(" - Error - line", LogSpooler.GrabLogs()[0]);
    }

    [Fact]
    public void The_log_file_keeps_only_the_errors_of_the_current_day()
    {
        _app.Clock.SetUtcNow(new DateTimeOffset(2026, 12, 18, 10, 15, 0, TimeSpan.Zero));
        LogSpooler.Init();
        _dice.Warn("warning");
        _dice.Error("error");
        // Initializing again on the same day keeps the file. The warning is missing because errors
        // alone are stored by default.
        LogSpooler.Init();
        // The last entry is empty because the text is split at line ends and the file ends with
        // one. One line therefore gives two entries, and two lines give three.
        Assert.Equal(["Fri, 18 Dec 2026 10:15:00 GMT - Error - error", ""], LogSpooler.GrabLogs());
        _dice.Error("more");
        Assert.Equal(3, LogSpooler.GrabLogs().Count);

        // Fourteen hours after 10:15 it is 00:15 on the next day, so Init discards the old lines.
        _app.Advance(TimeSpan.FromHours(14).TotalSeconds);
        LogSpooler.Init();
        Assert.Empty(LogSpooler.GrabLogs());
        LogSpooler.MaxLogLevel = LogLevel.Warn;
        _dice.Warn("warning");
        Assert.Equal(2, LogSpooler.GrabLogs().Count);
        LogSpooler.ClearLogs();
        Assert.Empty(LogSpooler.GrabLogs());
    }

    [Theory]
    [InlineData("a\nb\nc\n", 2, "c\n")]
    [InlineData("a\nb\nc", 2, "b\nc")]
    [InlineData("a\nb\n", 9, "a\nb\n")]
    [InlineData("\na", 1, "\na")]
    [InlineData("", 1, "")]
    public void The_tail_of_a_log_file_starts_at_the_beginning_of_a_line(string text, int count, string expected)
    {
        string path = Path.Combine(_app.DataFolder, "text");
        File.WriteAllText(path, text);
        // The text after the last separator counts as a token even if it is empty: two tokens of
        // "a\nb\nc\n" are "c" and the empty end. A count above the number of tokens returns the
        // whole text.
        Assert.Equal(expected, LogSpooler.ReadEndTokens(path, count, Encoding.UTF8, "\n"));
    }

    /// <summary>The game keeps logging even if the file can't be written.</summary>
    [Fact]
    public void Logging_does_not_fail_when_the_log_file_cannot_be_written()
    {
        // A folder with the name of the log file makes it impossible to open the file for writing.
        File.Delete(Path.Combine(_app.DataFolder, "RecentLogs.txt"));
        Directory.CreateDirectory(Path.Combine(_app.DataFolder, "RecentLogs.txt"));
        LogSpooler.Init();
        _dice.Error("lost");
        Assert.Empty(LogSpooler.GrabLogs());
    }

    /// <summary>
    /// Sending happens in Update, so moving the clock alone would post nothing.
    /// </summary>
    private void Pass(double seconds)
    {
        _app.Advance(seconds);
        LoggingConfigurationManager.Update();
    }
}

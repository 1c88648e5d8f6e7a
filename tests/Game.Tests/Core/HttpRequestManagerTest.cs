/*
 * Tests HttpRequestManager against fake message handlers instead of a network. FakeWeb records
 * what would be sent and supplies the answers, while SlowWeb lets time pass during an upload.
 * Delays between retries follow the clock of the current GameApp, so a test has to advance it
 * before the next attempt is made. The upload test replaces the time source with ManualTime, whose
 * timer runs only when SlowWeb advances it.
 */
using System.IO.Pipes;
using System.Net;

namespace Studio.Game.Tests;

public sealed class HttpRequestManagerTest : IDisposable
{
    private const string Address = "http://services.test/Storage";
    /// <summary>
    /// Created before each test, because xUnit makes a new instance per test. It has to exist
    /// before a manager is used, as retries wait on its clock.
    /// </summary>
    private readonly GameApp _app = new();

    public void Dispose() => _app.Dispose();

    [Fact]
    public async Task The_HTTP_method_and_content_type_depend_on_the_request_body()
    {
        var web = new FakeWeb(_ => new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("é") });
        var requests = new HttpRequestManager(web);
        // One second after the start of the calendar is 10,000,000 ticks, which makes the first
        // __cb value predictable. The clock then stands still, yet the later values are 10000001
        // and 10000002: each one is raised so that no two requests share an address.
        _app.Clock.SetUtcNow(new DateTimeOffset(1, 1, 1, 0, 0, 1, TimeSpan.Zero));

        var response = await requests.Get(Address, [new("a", "x y"), new("b", "1&2~é")], cacheBust: true);
        await requests.Post(Address, "{}", cacheBust: true);
        // An empty text body turns the POST into a GET without content.
        await requests.Post(Address, "");
        // The byte 65 is "A". A Content-Type among the headers replaces application/binary, the
        // type that bytes get otherwise.
        await requests.Post(Address, [65], headers: new Dictionary<string, string> { ["Content-Type"] = "image/png" });
        await requests.Put(Address + "?own=1", [65, 66]);
        // The address already has a query, so __cb must be joined with "&" and not with a second
        // "?".
        await requests.Get(Address + "?own=1", cacheBust: true, hasBakedQueryString: true);

        // The length counts bytes and not characters: "é" takes two in UTF-8.
        Assert.Equal((true, 200, "é", 2ul), (response.Success, response.StatusCode, response.RawText, response.Length));
        Assert.Equal(
            [
                $"GET {Address}?a=x+y&b=1%262~%c3%a9&__cb=10000000",
                $"POST {Address}?__cb=10000001 application/json {{}}",
                $"GET {Address}",
                $"POST {Address} image/png A",
                $"PUT {Address}?own=1 application/binary AB",
                $"GET {Address}?own=1&__cb=10000002",
            ],
            web.Requests);
    }

    [Fact]
    public async Task A_failed_request_is_retried_three_times_before_the_error_is_returned()
    {
        // One status for the first attempt and one for each of the three retries. The 201 is
        // retried like the errors, and the response that is returned is the last one, 502.
        var web = new FakeWeb(HttpStatusCode.Created, HttpStatusCode.InternalServerError, HttpStatusCode.NotFound, HttpStatusCode.BadGateway);
        var lines = new LogLines();

        var task = new HttpRequestManager(web).Get(Address + "?signature=secret", retry: true);
        // A retry follows 0.2 seconds after a failure. After 0.19 seconds the count is still i,
        // and the remaining 0.01 seconds release the next request. The third round thus sends the
        // fourth and last one.
        for (int i = 1; i <= 3; i++)
        {
            _app.Advance(0.19);
            Assert.Equal(i, web.Requests.Count);
            _app.Advance(0.01);
        }

        var response = await task;
        Assert.Equal((502, false, "answer"), (response.StatusCode, response.Success, response.RawText));
        // The three failures that lead to a retry are warnings. Only the final one is an error.
        Assert.Equal(["Warn", "Warn", "Warn", "Error"], lines.Select(line => line.Split(' ')[0]));
        Assert.Contains($"Retrying {Address} - 0 201 - answer", lines[0]);
        // Queries can hold signatures, so log lines show the address without its query.
        Assert.DoesNotContain("secret", string.Concat(lines));
    }

    [Fact]
    public async Task A_request_succeeds_if_a_retry_succeeds()
    {
        var web = new FakeWeb(HttpStatusCode.InternalServerError, HttpStatusCode.NoContent);
        var task = new HttpRequestManager(web).Get(Address, retry: true);
        // Without this step the retry would never be sent and the await below would not return.
        _app.Advance(0.2);

        Assert.True((await task).Success);
    }

    [Fact]
    public async Task Status_403_counts_as_success_if_the_caller_allows_it()
    {
        // Although retry is on, the 403 must end the request at once: the queue holds no second
        // status, and nobody advances the clock for a retry.
        var response = await new HttpRequestManager(new FakeWeb(HttpStatusCode.Forbidden)).Get(Address, retry: true, fourOhThreeIsFine: true);
        Assert.Equal((true, 403), (response.Success, response.StatusCode));
    }

    [Fact]
    public async Task A_connection_error_is_returned_as_a_failed_response()
    {
        // The exception is thrown while sending. The manager turns it into a response with status
        // 0 and the message of the exception, so callers need no catch for it.
        var response = await new HttpRequestManager(new FakeWeb(_ => throw new HttpRequestException("No route"))).Get(Address);
        Assert.Equal((false, 0, "No route"), (response.Success, response.StatusCode, response.Error));
    }

    [Fact]
    public async Task A_request_times_out_when_the_server_stops_sending_data()
    {
        using var pipe = new AnonymousPipeServerStream();
        using var client = new AnonymousPipeClientStream(pipe.GetClientHandleAsString());
        // The body begins with one byte and then neither continues nor ends, because the pipe
        // stays open. A read therefore waits until LongestSilence has passed. The 200 that came
        // with the headers must not survive: the status is 0.
        pipe.WriteByte(65);
        var web = new FakeWeb(_ => new HttpResponseMessage(HttpStatusCode.OK) { Content = new StreamContent(client) });
        var response = await new HttpRequestManager(web) { LongestSilence = TimeSpan.FromMilliseconds(50) }.Get(Address);
        Assert.Equal((false, 0), (response.Success, response.StatusCode));
    }

    [Fact]
    public async Task A_slow_upload_times_out_only_when_it_stalls()
    {
        var time = new ManualTime();
        var requests = new HttpRequestManager(new SlowWeb(time, secondsPerPart: 10)) { Time = time };
        // 12 << 14 is 196,608 bytes. The same upload passes at 10 seconds per write and fails at
        // 20, so the pace decides and not the size.
        Assert.True((await requests.Put(Address, new byte[12 << 14])).Success);
        // Both managers can share the time object, since a new timer replaces the callback and the
        // countdown of the previous one.
        requests = new HttpRequestManager(new SlowWeb(time, secondsPerPart: 20)) { Time = time };
        Assert.False((await requests.Put(Address, new byte[12 << 14])).Success);
    }

    [Fact]
    public async Task A_signed_URL_determines_the_method_and_headers_of_the_request()
    {
        string? header = null;
        var web = new FakeWeb(request =>
        {
            // Captured here because FakeWeb records only the content type, not the other headers.
            header = request.Headers.TryGetValues("x-kind", out var values) ? values.Single() : null;
            return new HttpResponseMessage(HttpStatusCode.OK);
        });
        var requests = new HttpRequestManager(web);

        // The action Post is sent as a PUT, and the entries of MetaData become request headers.
        await requests.Execute(new StorageUrl { Action = SignedUrlAction.Post, FullUrl = Address, MetaData = new() { ["x-kind"] = "save" } }, [65]);
        Assert.Equal(($"PUT {Address} application/binary A", "save"), (web.Requests.Single(), header));
        // The cast makes a value that the enum doesn't name. It has to fail loudly, with its
        // number in the message, instead of falling back to some method.
        var error = await Assert.ThrowsAsync<NotSupportedException>(() => requests.Execute(new StorageUrl { Action = (SignedUrlAction)7 }));
        Assert.Equal("Unsupported signed url action 7", error.Message);
    }

    [Fact]
    public void Error_details_fit_in_one_line() =>
        Assert.Equal(
            "Status - 404,Downloaded Bytes - 12,Headers: X: y,",
            new HttpResponse { StatusCode = 404, Bytes = new byte[12], ResponseHeaders = { ["X"] = "y" } }.ErrorDetails());

    /// <summary>Reads an upload slowly.</summary>
    private sealed class SlowWeb(ManualTime time, int secondsPerPart) : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // The token is handed on to each WriteAsync of SlowLine, which is how a timeout
            // reaches an upload in progress.
            await request.Content!.CopyToAsync(new SlowLine(time, secondsPerPart), cancellationToken);
            return new HttpResponseMessage(HttpStatusCode.OK);
        }

        private sealed class SlowLine(ManualTime time, int secondsPerPart) : MemoryStream
        {
            /// <summary>
            /// Drops the data and only lets time pass. The order matters: Advance may run the
            /// timeout callback, which cancels the token, and the check after it then ends the
            /// upload within the same write.
            /// </summary>
            public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default)
            {
                time.Advance(secondsPerPart);
                cancellationToken.ThrowIfCancellationRequested();
                return default;
            }
        }
    }

    /// <summary>Time that only a test advances, with a single timer.</summary>
    private sealed class ManualTime : TimeProvider, ITimer
    {
        private Action _callback = static () => { };
        private TimeSpan _left;

        /// <summary>
        /// Runs the callback on the calling thread before it returns, so a timeout takes effect
        /// without any real waiting. With 15 seconds left, one step of 10 leaves 5 and the next
        /// step runs the callback.
        /// </summary>
        public void Advance(int seconds)
        {
            _left -= TimeSpan.FromSeconds(seconds);
            if (_left <= TimeSpan.Zero)
            {
                _callback();
            }
        }

        /// <summary>
        /// Returns this object as the timer, so only the latest timer counts. The period is
        /// ignored: the callback depends on the time left alone.
        /// </summary>
        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            (_callback, _left) = (() => callback(state), dueTime);
            return this;
        }

        /// <summary>
        /// Starts the countdown anew and keeps the callback. Progress in an upload can push the
        /// timeout back this way.
        /// </summary>
        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            _left = dueTime;
            return true;
        }

        /// <summary>
        /// Once a request has disposed of its timer, later steps in time must not call back into
        /// it.
        /// </summary>
        public void Dispose() => _callback = static () => { };

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}

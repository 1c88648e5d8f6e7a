/*
 * Stands in for the network in tests: each request is noted in Requests, with its body read in
 * full, and only then passed to the answer function. A list of statuses becomes such a function by
 * way of a queue.
 */
using System.Net;

namespace Studio.Game.Tests;

/// <summary>Answers requests with a function, and records them as "METHOD address content-type body".</summary>
public sealed class FakeWeb(Func<HttpRequestMessage, HttpResponseMessage> answer) : HttpMessageHandler
{
    public FakeWeb(params HttpStatusCode[] statuses)
        : this(new Queue<HttpStatusCode>(statuses))
    {
    }

    /// <summary>
    /// Each request takes the next status, so one request more than there are statuses makes
    /// Dequeue throw.
    /// </summary>
    private FakeWeb(Queue<HttpStatusCode> statuses)
        : this(_ => new HttpResponseMessage(statuses.Dequeue()) { Content = new StringContent("answer") })
    {
    }

    public List<string> Requests { get; } = [];

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        string body = request.Content is null ? "" : $" {request.Content.Headers.ContentType} {await request.Content.ReadAsStringAsync(cancellationToken)}";
        Requests.Add($"{request.Method} {request.RequestUri!.OriginalString}{body}");
        return answer(request);
    }
}

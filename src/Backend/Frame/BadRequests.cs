namespace Studio.Backend;

/// <summary>Requests that are too large, or not whole, write one line into the log, and not where the services read them.</summary>
internal static class BadRequests
{
    public static void RefuseBadRequests(this WebApplication app) => app.Use(async (context, next) =>
    {
        try
        {
            await next(context);
        }
        catch (BadHttpRequestException e) when (!context.Response.HasStarted)
        {
            context.Response.StatusCode = e.StatusCode;
            app.Logger.LogWarning("A request of {Address} is refused: {Reason}", context.Connection.RemoteIpAddress, e.Message);
        }
    });
}

namespace Studio.Backend;

/// <summary>Requests that are too large, or not whole, write one line into the log, and not where the services read them.</summary>
internal static class BadRequests
{
    public static void RefuseBadRequests(this WebApplication app)
    {
        // Nobody fills the log with them.
        var lines = new SenderAttempts(20, TimeSpan.FromMinutes(1), TimeProvider.System);
        app.Use(async (context, next) =>
        {
            try
            {
                await next(context);
            }
            catch (BadHttpRequestException e) when (!context.Response.HasStarted)
            {
                context.Response.StatusCode = e.StatusCode;
                if (lines.Take(context.Connection.RemoteIpAddress))
                {
                    app.Logger.LogWarning("Rejected a request from {Address}: {Reason}", context.Connection.RemoteIpAddress, e.Message);
                }
            }
        });
    }
}

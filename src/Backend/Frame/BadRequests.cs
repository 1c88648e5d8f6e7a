namespace Studio.Backend;

/// <summary>Handles requests that are too large or incomplete in one place. They are logged as a single line, without a stack trace.</summary>
internal static class BadRequests
{
    public static void RefuseBadRequests(this WebApplication app)
    {
        // Limits the log entries of each sender, so that nobody can fill the log.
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

using System.Text;

namespace Studio.Game;

/// <summary>The result of a request. Failed requests have one too, even if the server didn't answer.</summary>
public sealed class HttpResponse
{
    /// <summary>Null if the response is binary.</summary>
    public string? RawText { get; init; }

    public byte[] Bytes { get; init; } = [];

    public string? Error { get; init; }

    /// <summary>The requested URL, with its query.</summary>
    public string Url { get; init; } = "";

    public ulong Length => (ulong)Bytes.Length;

    /// <summary>True if no request was sent because the server's certificate isn't valid at the current time.</summary>
    public bool IsCertificateExpired { get; init; }

    /// <summary>0 if the server didn't answer.</summary>
    public int StatusCode { get; init; }

    public bool Success { get; internal set; }

    public Dictionary<string, string> ResponseHeaders { get; init; } = new(StringComparer.OrdinalIgnoreCase);

    public string ErrorDetails()
    {
        var details = new StringBuilder($"Status - {StatusCode},Downloaded Bytes - {Length},Headers: ");
        foreach (var (key, value) in ResponseHeaders)
        {
            details.Append($"{key}: {value},");
        }

        return details.ToString();
    }
}

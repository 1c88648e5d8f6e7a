using System.Text;

namespace Studio.Game;

/// <summary>What became of a request. A request that failed, even without an answer, has a response too.</summary>
public sealed class HttpResponse
{
    /// <summary>Null for a binary response.</summary>
    public string? RawText { get; init; }

    public byte[] Bytes { get; init; } = [];

    public string? Error { get; init; }

    /// <summary>The address that was asked, with its query.</summary>
    public string Url { get; init; } = "";

    public ulong Length => (ulong)Bytes.Length;

    /// <summary>Nothing was asked, since the certificate that should prove whom is out of date.</summary>
    public bool IsCertificateExpired { get; init; }

    /// <summary>0 when no answer came.</summary>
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

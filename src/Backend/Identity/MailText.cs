namespace Studio.Backend;

/// <summary>A mail in one language; its lines name what is filled in, such as "{link}".</summary>
internal sealed record MailText(string Subject, string[] Body) : ICheckedRecord
{
    public const string Link = "{link}";

    public void Check() => ICheckedRecord.Require(Array.Exists(Body, line => line.Contains(Link, StringComparison.Ordinal)), $"The Body needs {Link}");
}

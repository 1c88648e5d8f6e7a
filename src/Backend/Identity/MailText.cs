namespace Studio.Backend;

/// <summary>The text of a mail in one language, with placeholders such as "{link}".</summary>
internal sealed record MailText(string Subject, string[] Body) : ICheckedRecord
{
    public const string Link = "{link}";

    public void Check() => ICheckedRecord.Require(Array.Exists(Body, line => line.Contains(Link, StringComparison.Ordinal)), $"The Body needs {Link}");
}

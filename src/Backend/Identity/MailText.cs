namespace Studio.Backend;

/// <summary>A mail in one language; its lines name what is filled in, such as "{link}".</summary>
internal sealed record MailText(string Subject, string[] Body);

namespace Studio.Backend;

/// <summary>Limits for messages in chat rooms and matches.</summary>
internal static class ChatLimits
{
    /// <summary>The maximum length that games let players type.</summary>
    public const int TextLength = 750;

    public const int MessagesPerMinute = 20;
    public const int SecondsPerMinute = 60;
}

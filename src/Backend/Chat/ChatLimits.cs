namespace Studio.Backend;

/// <summary>How much players can say, in rooms and in their matches.</summary>
internal static class ChatLimits
{
    /// <summary>Games let nobody type more.</summary>
    public const int TextLength = 750;

    public const int MessagesPerMinute = 20;
    public const int SecondsPerMinute = 60;
}

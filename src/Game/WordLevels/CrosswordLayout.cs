namespace Studio.Game;

/// <summary>A layout for the words of a level.</summary>
public sealed partial class CrosswordLayout
{
    /// <summary>The number of words that cross others.</summary>
    public int NonDisconnectedWordCount => Words.Count(word => !word.IsDisconnected);
}

namespace Studio.Game;

/// <summary>One way to lay out the words of a level.</summary>
public sealed partial class CrosswordLayout
{
    /// <summary>The words that cross others.</summary>
    public int NonDisconnectedWordCount => Words.Count(word => !word.IsDisconnected);
}

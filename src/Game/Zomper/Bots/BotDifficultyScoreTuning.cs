namespace Studio.Game;

/// <summary>How far a bot's turn may bring it from the leading score, depending on the bot's own score.</summary>
public sealed partial class BotDifficultyScoreTuning
{
    /// <summary>Returns the lower (0) or upper (1) bound, interpolated between its values at <c>ScoreStart</c> and <c>ScoreEnd</c>.</summary>
    public int GetOffset(int botScore, int bound)
    {
        float progress = ScoreEnd > ScoreStart ? Math.Clamp((float)(botScore - ScoreStart) / (ScoreEnd - ScoreStart), 0, 1) : 1;
        int start = ScoreOffsetStart[bound];
        return (int)(start + ((ScoreOffsetEnd[bound] - start) * progress));
    }
}

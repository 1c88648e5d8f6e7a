namespace Studio.Game;

/// <summary>How far from the leading score a bot's turn may take it, by how far it has come.</summary>
public sealed partial class BotDifficultyScoreTuning
{
    /// <summary>The lower (0) or upper (1) bound, between its values at the start and at the end of the span.</summary>
    public int GetOffset(int botScore, int bound)
    {
        float progress = ScoreEnd > ScoreStart ? Math.Clamp((float)(botScore - ScoreStart) / (ScoreEnd - ScoreStart), 0, 1) : 1;
        int start = ScoreOffsetStart[bound];
        return (int)(start + ((ScoreOffsetEnd[bound] - start) * progress));
    }
}

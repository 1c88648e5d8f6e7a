namespace Studio.Game;

/// <summary>The screen of the word game, for one board.</summary>
public sealed partial class LetrixGameScreen : ScreenView
{
    /// <summary>The board to play.</summary>
    public sealed class Args
    {
        public int gameBoardEtid { get; set; }

        /// <summary>True for a step of a quest, which has no reward and isn't counted.</summary>
        public bool isProgressionQuest { get; init; }
    }
}

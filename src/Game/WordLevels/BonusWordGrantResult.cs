namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>What the bonus words of a level would give now, and which limits they have come to.</summary>
    public sealed class BonusWordGrantResult
    {
        /// <summary>Null when nothing is due.</summary>
        public Grant? Grant { get; set; }

        public bool AtLevelCap { get; set; }

        public bool ExceededLevelCap { get; set; }

        public bool AtDailyCap { get; set; }

        public bool ExceededDailyCap { get; set; }
    }
}

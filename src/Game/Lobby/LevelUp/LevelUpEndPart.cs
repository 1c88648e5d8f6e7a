using System.Collections;

namespace Studio.Game;

/// <summary>Celebrates a new level at the end of a match.</summary>
internal sealed class LevelUpEndPart : MatchEndPart
{
    public override bool IsDue => LevelUpDialog.HasUnseenLevelUp(out int _);

    public override IEnumerator Show()
    {
        yield return LevelUpDialog.DisplayIfDue();
    }
}

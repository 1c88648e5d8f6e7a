/*
 * Shows one level of a stage and starts it on a click. Render fills in the number and begins an
 * asynchronous load, which later switches the state to locked or unlocked and shows the letters.
 * OnClick relies on that state, so clicks do nothing while the board is loading.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A level of a stage: the letters for its words, or a lock.</summary>
public sealed class StageDetailsItem : Component
{
    public TextLabel LevelLabel = null!;

    /// <summary>"loading", "locked" or "unlocked".</summary>
    public StateSwitch States = null!;

    public List<DishLetter> Letters = [];

    private EntityTemplate _level = null!;
    private StageDetailsDialog? _dialog;

    public void Render(EntityTemplate level, StageDetailsDialog containingDialog)
    {
        (_level, _dialog) = (level, containingDialog);
        LevelLabel.Text = StringUtils.FormatNumber(level.Components.WordLevelReference.LevelId);
        States.State = "loading";
        Load(level).WrapErrors();
    }

    /// <summary>Leaves the view unchanged if the board can't be loaded.</summary>
    private async Task Load(EntityTemplate level)
    {
        var reference = level.Components.WordLevelReference;
        var board = await ServiceLocator.LevelData.LoadLevelAsync(reference.ReferencedLevelId);
        // The item may have been destroyed or given another level during the await, for example by
        // paging. Comparing with _level keeps a late result from overwriting the newer level.
        if (board?.Word != reference.ReferencedLevelId || IsDestroyed || _level != level)
        {
            return;
        }

        // A level without a predecessor is open. Otherwise, release builds require the previous
        // level to be completed.
        bool isOpen = reference.PrevLevelId < 1 || !GameConstants.IsReleaseBuild || GameState.Player.IsLevelCompleted(reference.PrevLevelId);
        States.State = isOpen ? "unlocked" : "locked";
        Letters.ShowEach(board.Word.ToUpperInvariant(), static (view, letter) => view.SetLetter(letter.ToString()));
    }

    private async Task OnClick()
    {
        if (States.State == "unlocked")
        {
            await StageDetailsDialog.BeginLevel(_level);
            _dialog.Live()?.Close();
        }
    }
}

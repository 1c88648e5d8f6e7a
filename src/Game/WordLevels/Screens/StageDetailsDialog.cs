/*
 * Shows the levels of one stage and lets the player page to the neighbouring stages or start a
 * level. Show and TurnTo both go through RenderStage, which keeps the shown stage in _stage; the
 * page buttons take their target ids from there. Each item receives the dialog itself, so that it
 * can close it after BeginLevel.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The word levels of a stage. Unlocked ones can be started.</summary>
public sealed class StageDetailsDialog : BaseDialog<StageDetailsDialogParameters>
{
    /// <summary>The numbers of the first and the last level.</summary>
    public AnimatedTextLabel LevelLabelText = null!;

    public SceneObject BackButton = null!;
    public SceneObject ForwardButton = null!;

    /// <summary>The views of the levels. Unused ones are hidden.</summary>
    public List<StageDetailsItem> StageDetails = [];

    private WordStageComponent _stage = null!;

    /// <summary>Completes when the player closes the dialog or starts a level.</summary>
    public static Task<bool> Display(EntityTemplate stage) => new StageDetailsDialogParameters { StageEntityTemplate = stage }.Open();

    public static async Task BeginLevel(EntityTemplate level)
    {
        ServiceLocator.Sound.PlayClip("StartLevel");
        // The leaderboard is told only after the command has completed. That last call isn't
        // awaited, so it doesn't hold up the caller.
        await BeginLevelCommand.CreateProgression(level).Enqueue();
        ServiceLocator.GameLeaderboard.RecordLevelBegan(level).WrapErrors();
    }

    protected override void Show() => RenderStage(Parameters.StageEntityTemplate);

    private void RenderStage(EntityTemplate template)
    {
        _stage = template.Components.WordStage;
        var levels = _stage.WordLevels.Select(level => ET.Get(level)!).ToList();
        // An id of 0 or less hides the button. In release builds the last level of this stage must
        // also be completed. The stage needs at least one level, because the first and last are
        // indexed directly.
        ForwardButton.SetActive(_stage.NextStageId > 0 && (!GameConstants.IsReleaseBuild || GameState.Player.IsLevelCompleted(levels[^1])));
        BackButton.SetActive(_stage.PrevStageId > 0);
        HeaderText.Text = Loc.alize("stage_label", "stageNum", StringUtils.FormatNumber(_stage.StageId));
        LevelLabelText.Text = Loc.alize("level_range_label", "levelNumMin", NumberOf(levels[0]), "levelNumMax", NumberOf(levels[^1]));
        LevelLabelText.TriggerAnimIfRelevant();
        StageDetails.ShowEach(levels, (item, level) => item.Render(level, this));
    }

    private static string NumberOf(EntityTemplate level) => StringUtils.FormatNumber(level.Components.WordLevelReference.LevelId);

    private void OnBackClicked() => TurnTo(_stage.PrevStageId);

    private void OnForwardClicked() => TurnTo(_stage.NextStageId);

    private void TurnTo(int stage)
    {
        ServiceLocator.Sound.PlayClip("PageTurn");
        RenderStage(ET.Get(stage)!);
    }
}

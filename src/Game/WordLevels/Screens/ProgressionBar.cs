using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's progress in a stage of word levels, with a button for the next level and the celebration of a completed one.</summary>
public sealed class ProgressionBar : Component
{
    private const float SlideSeconds = 0.3f;
    private const float SlideWay = 1050;

    /// <summary>When the text of a completed level leaves the centre, and when the game continues, in seconds.</summary>
    private const float ShrinkAfter = 1, GoOnAfter = 1.3f;

    /// <summary>The label of the button that opens the next level.</summary>
    public TextLabel ButtonLevelLabel = null!;

    public Row DividerLayoutGroup = null!;

    /// <summary>The dividers between the levels on the bar.</summary>
    public List<Panel> LevelDividers = [];

    /// <summary>Shown if the stage ends with a reward.</summary>
    public SceneObject GiftIcon = null!;

    public CanvasGroup LevelCompleteSection = null!;
    public AnimatedTextLabel LevelCompleteLabel = null!;

    /// <summary>The position to which the text of a completed level moves, and its scale there.</summary>
    public Vector2 LevelCompleteTargetAnchor;
    public float LevelCompleteTargetScale = 0.5f;

    public CanvasGroup PlayNextLevelSection = null!;

    /// <summary>Immediately shows the new value, while the bar itself is still filling.</summary>
    public Panel PreviewFillBar = null!;
    public Panel FillBar = null!;

    /// <summary>The part that slides.</summary>
    public RectTransform Container = null!;

    private SceneObject? _originalParent;
    private Vector2 _labelPlace;

    /// <summary>Returns the next level: the first incomplete one of the current stage. Null if there are no word levels.</summary>
    public static EntityTemplate? FindNextLevel(Player player)
    {
        var stage = WordStageComponent.GetCurrentStage(player)
            ?? player.GetEntityTemplatesByTag(EntityTag.WordStage, includeAbstract: false).MinBy(stage => stage.Components.WordStage.StageId);
        var levels = stage?.Components.WordStage.WordLevels.Select(player.GetEntityTemplateById).ToList() ?? [];
        var level = levels.Find(level => !player.IsLevelCompleted(level)) ?? levels.LastOrDefault();
        return level is not null && player.GetLevelState(level) is { Completed: true } && level.Components.WordLevelReference.NextLevelId is > 0 and var next
            ? player.GetEntityTemplateById(next)
            : level;
    }

    /// <summary>Must be called first, because animations start and end at the current positions.</summary>
    public void Init()
    {
        _originalParent = SceneObject.Parent;
        _labelPlace = LevelCompleteLabel.Transform.AnchoredPosition;
        PlayNextLevelSection.SceneObject.SetActive(true);
        LevelCompleteSection.SceneObject.SetActive(false);
        SnapToCurrent();
    }

    /// <summary>Shows the current state without animation.</summary>
    public void SnapToCurrent()
    {
        PreviewFillBar.Fill = 0;
        var player = GameState.Player;
        if (FindNextLevel(player) is not { } level || WordLevelComponent.GetStageForLevel(player, level)?.Components.WordStage is not { } stage)
        {
            HideImmediate();
            return;
        }

        ButtonLevelLabel.Text = Loc.alize("level_label", "levelNum", StringUtils.FormatNumber(level.Components.WordLevelReference.LevelId));
        GiftIcon.SetActive(stage.CompletionRewardEtid > 0);
        int count = stage.WordLevels.Count;
        LevelDividers.ShowEach(Enumerable.Range(1, count - 1), static (_, _) => { });
        DividerLayoutGroup.Spacing = DividerLayoutGroup.Transform.Size.X / count - LevelDividers[0].Transform.Size.X;
        bool isAllDone = player.GetLevelState(level) is { Completed: true };
        FillBar.Fill = isAllDone ? 1 : WordLevelComponent.GetIndexInLevel(player, level) / (float)count;
    }

    public void Show() => SceneObject.SetActive(true);

    public void HideImmediate() => SceneObject.SetActive(false);

    public Task ShowAnimated() => Container.MoveTo(Vector2.Zero, SlideSeconds).Ease(Ease.OutBack).Ended;

    public Task HideAnimated() => Container.MoveYTo(-SlideWay, SlideSeconds).Ease(Ease.InBack).Ended;

    /// <summary>Fades the button for the next level back in.</summary>
    public void CrossFadeToPlayButton()
    {
        PlayNextLevelSection.SceneObject.SetActive(true);
        PlayNextLevelSection.FadeTo(1, 0.2f);
        SnapToCurrent();
    }

    /// <summary>Slides in and fills by one level. Returns while the last animations are still running.</summary>
    public async Task<bool> PlayLevelComplete(int levelEtid)
    {
        var player = GameState.Player;
        var level = player.GetEntityTemplateById(levelEtid)!;
        var stage = WordLevelComponent.GetStageForLevel(player, level)!.Components.WordStage;
        float done = (WordLevelComponent.GetIndexInLevel(player, level) + 1) / (float)stage.WordLevels.Count;
        ShowCompletion(Loc.alize("level_complete_label", "levelNum", StringUtils.FormatNumber(level.Components.WordLevelReference.LevelId)));
        PreviewFillBar.Fill = done;
        GameState.FeatureBar?.ShowAnimated().WrapErrors();
        Container.AnchoredPosition = new Vector2(0, -SlideWay);
        await ShowAnimated();
        if (IsDestroyed)
        {
            return true;
        }

        ServiceLocator.Sound.PlayClip("PopupOpenWhoosh");
        Tween.Value(FillBar.Fill, done, 0.5f, fill => FillBar.Fill = fill).Delay(0.4f).On(this);
        LevelCompleteLabel.SceneObject.SetActive(true);
        LevelCompleteLabel.TriggerAnimIfRelevant();
        Tween.Call(ShrinkAfter, ShrinkCompletion).On(this);
        await App.Waits.Seconds(GoOnAfter);
        return true;
    }

    /// <summary>Moves the bar behind everything that a dialog covers.</summary>
    public void Blur() => SceneObject.SetParent(ServiceLocator.UI.BackgroundCanvas, keepWorldPlace: true);

    public void UnBlur()
    {
        if (_originalParent.Exists())
        {
            SceneObject.SetParent(_originalParent, keepWorldPlace: true);
        }
        else
        {
            SceneObject.Destroy();
        }
    }

    private void ShowCompletion(string text)
    {
        Show();
        PlayNextLevelSection.SceneObject.SetActive(false);
        PlayNextLevelSection.Alpha = 0;
        LevelCompleteSection.KillTweens();
        LevelCompleteSection.SceneObject.SetActive(true);
        LevelCompleteSection.Alpha = 1;
        LevelCompleteLabel.Transform.KillTweens();
        LevelCompleteLabel.Transform.AnchoredPosition = _labelPlace;
        LevelCompleteLabel.Transform.LocalScale = Vector3.One;
        LevelCompleteLabel.SceneObject.SetActive(false);
        LevelCompleteLabel.Text = text;
    }

    private void ShrinkCompletion()
    {
        LevelCompleteLabel.Transform.MoveTo(LevelCompleteTargetAnchor, 0.4f);
        LevelCompleteLabel.Transform.ScaleTo(LevelCompleteTargetScale, 0.4f);
        LevelCompleteSection.FadeTo(0, 0.75f).Delay(1.2f).OnComplete(() => LevelCompleteLabel.Text = "");
    }

    /// <summary>Opens the levels of the stage, where the next one can be started.</summary>
    private async Task OnPlayButtonClicked()
    {
        var player = GameState.Player;
        await StageDetailsDialog.Display(WordLevelComponent.GetStageForLevel(player, FindNextLevel(player)!)!);
        if (!IsDestroyed)
        {
            SnapToCurrent();
        }
    }
}

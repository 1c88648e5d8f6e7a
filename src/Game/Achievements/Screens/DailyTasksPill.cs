namespace Studio.Game;

/// <summary>The way to the tasks of the day in the feature bar, until their chest is open. In the last hours it tells the time that is left.</summary>
public sealed class DailyTasksPill : FeatureBarButton
{
    private static readonly TimeSpan _lastHours = TimeSpan.FromHours(4);

    public override int FeatureEtid => KnownETs.FeatureDailyTasks;

    protected override int BadgeCount => DailyTasks.Get().WaitingCount;

    public override bool CanShow() => DailyTasks.Get() is { Tasks.Count: > 0, IsOver: false };

    public override void Render()
    {
        base.Render();
        var left = DailyTasks.Get().TimeLeft;
        GetComponent<FeatureButton>()?.Label.SafeSetText(left < _lastHours ? StringUtils.FormatTime(left, 2) : Loc.alize(LocalizationSheet.Achievements, "tasks_tab"));
    }

    public override Task OnClicked() => DailyTasksDialog.Display();
}

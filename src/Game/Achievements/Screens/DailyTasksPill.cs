namespace Studio.Game;

/// <summary>The way to the tasks of the day in the feature bar, with the time that is left for them.</summary>
public sealed class DailyTasksPill : FeatureBarButton
{
    protected override int FeatureEtid => KnownETs.FeatureDailyTasks;

    protected override int BadgeCount => DailyTasks.Get().WaitingCount;

    public override bool CanShow() => DailyTasks.Get().Tasks.Count > 0;

    public override void Render()
    {
        base.Render();
        GetComponent<FeatureButton>()?.Label.SafeSetText(StringUtils.FormatTimeShort(DailyTasks.Get().TimeLeft, includeComma: true));
    }

    public override Task OnClicked() => DailyTasksDialog.Display();
}

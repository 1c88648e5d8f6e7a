namespace Studio.Game;

/// <summary>The way to the tasks of the day in the feature bar, until their chest is open.</summary>
public sealed class DailyTasksPill : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureDailyTasks;

    public override bool HasTab => true;

    protected override int BadgeCount => DailyTasks.Get().WaitingCount;

    public override bool CanShow() => DailyTasks.Get() is { Tasks.Count: > 0, IsOver: false };

    public override Task OnClicked() => DailyTasksDialog.Display();
}

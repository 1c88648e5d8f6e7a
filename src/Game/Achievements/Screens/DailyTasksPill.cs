namespace Studio.Game;

/// <summary>The button in the feature bar that opens the daily tasks. Hidden once their chest has been opened.</summary>
public sealed class DailyTasksPill : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureDailyTasks;

    public override bool HasTab => true;

    protected override int BadgeCount => DailyTasks.Get().WaitingCount;

    public override bool CanShow() => DailyTasks.Get() is { Tasks.Count: > 0, IsOver: false };

    public override Task OnClicked() => DailyTasksDialog.Display();
}

/*
 * Shows the game time beside the real time, and edits the offset between them. A change in a
 * selector calls SaveOffset, which adds up the four parts and hands the sum to GoTo. GoTo applies
 * it and then writes the offset that the time service reports back into the selectors. The clocks
 * are refreshed separately, in Update.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>Changes the time of the game and of the services inside it.</summary>
public sealed class TimeTestDialog : BaseDialog
{
    public TextLabel CurrentGameTimeLocal = null!;
    public TextLabel CurrentRealTimeLocal = null!;
    public TextLabel CurrentGameTimeUTC = null!;
    public TextLabel CurrentRealTimeUTC = null!;
    public TextLabel TimeOffset = null!;
    public TimeOffsetSelector DaySelector = null!;
    public TimeOffsetSelector HourSelector = null!;
    public TimeOffsetSelector MinuteSelector = null!;
    public TimeOffsetSelector SecondSelector = null!;

    public static TimeTestDialogParams Display() => new TimeTestDialogParams().Show<TimeTestDialogParams>();

    /// <summary>Applies the offset shown by the selectors.</summary>
    public void SaveOffset()
    {
        // The parts may exceed their unit or differ in sign, as only the sum counts. 1 day and -1
        // hour make 23 hours, which the selectors then show as 0 days and 23 hours.
        var offset = TimeSpan.FromDays(DaySelector.Value) + TimeSpan.FromHours(HourSelector.Value)
            + TimeSpan.FromMinutes(MinuteSelector.Value) + TimeSpan.FromSeconds(SecondSelector.Value);
        GoTo(offset);
    }

    protected override void Show()
    {
        DaySelector.Init(this, 7, -7);
        HourSelector.Init(this, 6, -6);
        MinuteSelector.Init(this, 15, -15);
        SecondSelector.Init(this, 15, -15);
        RefreshTimes();
        RefreshOffset();
    }

    protected override void Update()
    {
        if (BaseParameters is not null)
        {
            RefreshTimes();
        }
    }

    private static string Write(DateTime time) =>
        $"{time.ToString("d", CultureInfo.CurrentCulture)} - {time.ToString("T", CultureInfo.CurrentCulture)}";

    private void RefreshTimes()
    {
        // Each time is read once, so that its local and UTC lines show the same moment.
        var (game, real) = (ServiceLocator.Time.GameTime, GameApp.Current.Clock.UtcNow);
        CurrentGameTimeLocal.Text = "Game time local: \n" + Write(GameTime.ToLocal(game));
        CurrentRealTimeLocal.Text = "Real time local: \n" + Write(GameTime.ToLocal(real));
        CurrentGameTimeUTC.Text = "Game time UTC: \n" + Write(game);
        CurrentRealTimeUTC.Text = "Real time UTC: \n" + Write(real);
    }

    private void RefreshOffset()
    {
        var offset = ServiceLocator.Time.GetTimeOffset();
        TimeOffset.Text = "Time offset: " + offset.ToString("c", CultureInfo.InvariantCulture);
        // Setting Value only updates the selector's text and doesn't call SaveOffset, so writing
        // the parts back can't start another change.
        DaySelector.Value = offset.Days;
        HourSelector.Value = offset.Hours;
        MinuteSelector.Value = offset.Minutes;
        SecondSelector.Value = offset.Seconds;
    }

    private void PressResetOffsetButton()
    {
        GoTo(TimeSpan.Zero);
        RefreshTimes();
    }

    private void GoTo(TimeSpan offset)
    {
        var old = ServiceLocator.Time.GetTimeOffset();
        if (old == TimeSpan.Zero)
        {
            // Has to run before the offset is set, while the game still runs on real time. Moving
            // from one offset to another skips it.
            FutureStamps.Remember(GameState.Player);
        }

        ServiceLocator.Time.SetTimeOffset(offset);
        // Only a move to an earlier time needs the command, which receives the distance as a
        // positive span: going from 3 days to 1 day passes 2 days.
        if (offset < old)
        {
            AdminCommand.FollowTimeBack(old - offset).Enqueue().WrapErrors();
        }

        RefreshOffset();
    }
}

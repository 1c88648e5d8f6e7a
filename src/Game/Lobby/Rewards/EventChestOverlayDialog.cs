using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells the player's place in an event, and opens the chest that it has brought.</summary>
public sealed class EventChestOverlayDialog : BaseDialog<EventChestOverlayDialogParameters>
{
    public SceneObject EventHeader = null!;
    public StateSwitch EventTypeSwitch = null!;

    /// <summary>Stands below the place where nothing else has told of the event before.</summary>
    public TextLabel NameLabel = null!;
    public TurnProgressChestOverlay ChestOverlay = null!;

    /// <summary>Ends when the player has collected the rewards, which must have been granted before.</summary>
    public static Task<bool> Display(string chestType, List<Grant> grants, int rank, string eventType, string eventName = "") =>
        new EventChestOverlayDialogParameters { ChestType = chestType, Grants = grants, Rank = rank, EventType = eventType, EventName = eventName, Flight = new(grants) }.Open();

    /// <summary>The back key does what a tap does: it opens the chest, then leaves it.</summary>
    public override void OnEscapePressed() => ChestOverlay.OnTapped();

    protected override void Show()
    {
        MainAdBanner.SuppressUntil(Closing);
        EventHeader.SetActive(true);
        EventTypeSwitch.State = Parameters.EventType;
        NameLabel.Text = Parameters.EventName;
        HeaderText.Text = Parameters.Rank == 0 ? Loc.alize("event_goal_reached") : Loc.alize("event_reward_claim", "rank", StringUtils.GetOrdinal(Parameters.Rank));
        Present().WrapErrors();
    }

    private async Task Present()
    {
        await ChestOverlay.DisplayCollectionReward(Parameters.ChestType, Parameters.Grants, Parameters.Flight);
        await WhileOpen(CardPackDialog.Display(Parameters.Grants));
        Close();
    }

    private void OnCollectClicked() => ChestOverlay.OnCollectClicked();
}

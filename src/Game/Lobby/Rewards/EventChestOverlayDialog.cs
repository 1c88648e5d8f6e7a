using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the player's place in an event, and opens the chest for it.</summary>
public sealed class EventChestOverlayDialog : BaseDialog<EventChestOverlayDialogParameters>
{
    public SceneObject EventHeader = null!;
    public StateSwitch EventTypeSwitch = null!;

    /// <summary>Shown if the event has its own icon.</summary>
    public Picture EventIcon = null!;

    /// <summary>Shows the event's name below the place.</summary>
    public TextLabel NameLabel = null!;
    public TurnProgressChestOverlay ChestOverlay = null!;

    /// <summary>Completes when the player has collected the rewards, which must have been granted already.</summary>
    public static Task<bool> Display(string chestType, List<Grant> grants, int rank, string eventType) =>
        Display(new() { Chest = chestType, Grants = { grants }, Rank = rank, EventType = eventType });

    /// <inheritdoc cref="Display(string, List{Grant}, int, string)"/>
    public static Task<bool> Display(PaidPrize prize) => new EventChestOverlayDialogParameters { Prize = prize, Flight = new(prize.Grants) }.Open();

    /// <summary>The back key works like a tap: it opens the chest, then closes the dialog.</summary>
    public override void OnEscapePressed() => ChestOverlay.OnTapped();

    protected override void Show()
    {
        EventHeader.SetActive(true);
        var prize = Parameters.Prize;
        EventTypeSwitch.State = prize.EventIcon.Length > 0 ? "" : prize.EventType;
        if (prize.EventIcon.Length > 0)
        {
            EventIcon.SafeSetActive(true);
            EventIcon.SafeSetSprite(prize.EventIcon);
        }

        NameLabel.Text = prize.EventName;
        string place = StringUtils.GetOrdinal(prize.Rank);
        HeaderText.Text = prize.Rank == 0 ? Loc.alize("event_goal_reached")
            : Loc.alize(prize.IsForTeam ? "team_event_prize" : "event_reward_claim", prize.IsForTeam ? "place" : "rank", place);
        Present().WrapErrors();
    }

    protected override void BeforeClose() => Parameters.Result = true;

    private async Task Present()
    {
        await ChestOverlay.DisplayCollectionReward(Parameters.Prize.Chest, Parameters.Prize.Grants, Parameters.Flight);
        await WhileOpen(CardPackDialog.Display(Parameters.Prize.Grants));
        Close();
    }

    private void OnCollectClicked() => ChestOverlay.OnCollectClicked();
}

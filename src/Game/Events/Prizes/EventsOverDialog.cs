using Studio.Engine;

namespace Studio.Game;

/// <summary>All that has ended while the player was away, on one page, with one chest for it all.</summary>
public sealed class EventsOverDialog : BaseDialog<EventsOverDialogParameters>
{
    /// <summary>With the room to the next one.</summary>
    private const float RowHeight = 156;

    /// <summary>The part of the page that the rows may take; more of them scroll.</summary>
    private const float MostOfPage = 0.7f;

    private const float LargestPicture = 560;

    public RecyclingList Rows = null!;
    public EventsOverRow RowTemplate = null!;
    public Picture Chest = null!;

    /// <summary>The room that the rows leave free, which the chest fills.</summary>
    public RectTransform Stage = null!;

    /// <summary>The chest, or what cheers those who have won nothing.</summary>
    public RectTransform Picture = null!;

    /// <summary>"prize" or "none".</summary>
    public StateSwitch Outcome = null!;

    /// <summary>Ends when the player has seen it, and wants what is in the chest, which must have been granted before.</summary>
    public static Task<bool> Display(IReadOnlyList<PaidPrize> ended) => new EventsOverDialogParameters { Ended = ended }.Open();

    protected override void Show()
    {
        var ended = Parameters.Ended;
        var room = Stage.SceneObject.Parent!.Transform;
        float height = Math.Min(ended.Count * RowHeight, room.Height * MostOfPage);
        Rows.Transform.OffsetMax = Rows.Transform.OffsetMax with { Y = height - room.Height };
        Stage.OffsetMin = Stage.OffsetMin with { Y = height };
        Picture.Height = Picture.Width = Math.Min(LargestPicture, room.Height - height);
        Rows.Show(ended, RowTemplate, static (row, prize) => row.Setup(prize));
        bool hasPrize = ended.Any(prize => prize.Grants.Count > 0);
        Outcome.State = hasPrize ? "prize" : "none";
        if (hasPrize)
        {
            Chest.SafeSetSprite("icons/chest-" + UnseenPrizes.FindChest(ended));
            ServiceLocator.Sound.PlayClip("LevelComplete");
        }
    }

    protected override void BeforeClose() => Parameters.Result = true;
}

using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A chest that opens automatically. Its rewards fly out into one or two rows. The player may be able to open another one by watching a video.
/// </summary>
public sealed class ChestOpenedDialog : BaseDialog<ChestOpenedDialogParams>
{
    private const float FlySeconds = 0.75f;
    private const float FlyStep = 0.45f;
    private const int MostInLine = 4;

    /// <summary>Plays the clips "shake" and "open".</summary>
    public ClipPlayer ChestAnimator = null!;
    public ChestOpenedRewardItem RewardItemTemplate = null!;
    public SceneObject RewardItemContainer = null!;
    public SceneObject RewardItemContainer2 = null!;

    /// <summary>The point from which the rewards fly out.</summary>
    public RectTransform RewardItemAnimFrom = null!;

    /// <summary>Contains the buttons that close the dialog.</summary>
    public CanvasGroup CloseContainer = null!;

    /// <summary>"normal" or "w2e".</summary>
    public StateSwitch ButtonLayouts = null!;

    private readonly List<ChestOpenedRewardItem> _items = [];

    /// <summary>Shows rewards, which must have been granted already.</summary>
    public static ChestOpenedDialogParams Display(List<Grant> grants) => DisplayWithWatchAgain(grants, null);

    /// <param name="grants">The contents of the chest, which must have been granted already.</param>
    /// <param name="onWatchAgain">Called when the player wants to watch a video for another chest.</param>
    public static ChestOpenedDialogParams DisplayWithWatchAgain(List<Grant> grants, Action? onWatchAgain)
    {
        var gems = grants.Find(grant => grant.GrantSubjectId == KnownETs.Gems);
        var parameters = new ChestOpenedDialogParams
        {
            ResourceGrants = [.. grants.OrderByDescending(grant => ReferenceEquals(grant, gems))],
            WatchAgainButtonCallback = onWatchAgain,
            Flight = new(grants),
        };
        ServiceLocator.UI.ShowDialog(parameters);
        return parameters;
    }

    protected override void Show()
    {
        int count = Parameters.ResourceGrants.Count;
        int first = count <= MostInLine ? count : (count + 1) / 2;
        RewardItemContainer2.SetActive(count > first);
        RewardItemContainer.Transform.SafeSetScale(TurnProgressChestOverlay.GetSize(count));
        for (int i = 0; i < count; i++)
        {
            _items.Add(RewardItemTemplate.SceneObject.Clone(i < first ? RewardItemContainer : RewardItemContainer2).GetComponent<ChestOpenedRewardItem>()!);
        }

        RewardItemTemplate.SceneObject.SetActive(false);
        ButtonLayouts.State = Parameters.WatchAgainButtonCallback is null ? "normal" : "w2e";
        ChestOpenedRewardItem.PopulateItemsFromGrants(_items, Parameters.ResourceGrants, includeAmtX: true);
        Open().WrapErrors();
    }

    protected override void BeforeClose() => Parameters.Flight.SendAll(_items).WrapErrors();

    private async Task Open()
    {
        CloseContainer.Alpha = 0;
        _items.ForEach(item => item.Transform.SafeSetScale(0));
        ChestAnimator.Play("shake");
        await Wait(0.3);
        ServiceLocator.Sound.PlayClip("ChestOpen");
        await Wait(0.5);
        ChestAnimator.Play("open");
        for (int i = 0; i < _items.Count; i++)
        {
            var picture = _items[i].SceneObject.Children[0].Transform;
            var home = picture.AnchoredPosition;
            var way = RewardItemAnimFrom.Position - _items[i].Transform.Position;
            picture.AnchoredPosition = home + new Vector2(way.X, way.Y);
            picture.MoveTo(home, FlySeconds).Ease(Ease.OutCubic).Delay(i * FlyStep);
            _items[i].Transform.ScaleTo(1, FlySeconds).Delay(i * FlyStep);
        }

        await Wait(1);
        CloseContainer.FadeTo(1, 0.6f);
    }

    private void OnW2EClicked()
    {
        if (!IsClosed)
        {
            Close();
            Parameters.WatchAgainButtonCallback?.Invoke();
        }
    }
}

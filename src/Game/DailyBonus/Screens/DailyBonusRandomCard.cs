using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the cards of the day: it turns over, leaps up when the player has picked it, and flies to be shuffled.</summary>
public sealed class DailyBonusRandomCard : Component, IRewardView
{
    private const float HalfTurnSeconds = 0.15f;
    private const float FlySeconds = 0.25f;
    private const float PickedScale = 1.5f;

    /// <summary>What turns and flies; the card's place stays.</summary>
    public RectTransform Body = null!;
    public SceneObject HiddenState = null!;
    public SceneObject RevealedState = null!;
    public SceneObject SelectedState = null!;
    public Particles RevealPFX = null!;
    public TextLabel QuantityLabel = null!;
    public RectTransform IconContainer = null!;

    private DailyBonusRandomCardsDialog _containingDialog = null!;

    /// <summary>Its place among the cards.</summary>
    public int Index { get; private set; }

    public Grant? Grant { get; private set; }

    public void Init(DailyBonusRandomCardsDialog dialog, int index)
    {
        (_containingDialog, Index) = (dialog, index);
        SelectedState.SetActive(false);
        ShowFace(isRevealed: false);
    }

    /// <summary>Shows what was turned before.</summary>
    public void RevealAtOnce(Grant grant, bool isPicked)
    {
        Fill(grant);
        ShowFace(isRevealed: true);
        SelectedState.SetActive(isPicked);
    }

    /// <summary>Turns the card over. The one that the player has picked comes to the front.</summary>
    public void Reveal(Grant grant, float delay, bool isPicked)
    {
        Fill(grant);
        if (isPicked)
        {
            SceneObject.MoveToFront();
            Body.ScaleTo(PickedScale, HalfTurnSeconds).Delay(delay);
        }

        Turn(delay, () =>
        {
            ShowFace(isRevealed: true);
            if (isPicked)
            {
                SelectedState.SetActive(true);
                RevealPFX.Play();
                ServiceLocator.Sound.PlayClip("DailyBonusReveal");
                Body.ScaleTo(1, HalfTurnSeconds).Delay(0.5f);
            }
        });
    }

    /// <summary>Turns the card face down again.</summary>
    public void Hide(float delay)
    {
        SelectedState.SetActive(false);
        Turn(delay, () => ShowFace(isRevealed: false));
    }

    /// <summary>Flies onto the pile, lifted in a curve.</summary>
    public void FlyTo(Vector3 pile, float delay)
    {
        SceneObject.MoveToFront();
        Fly(pile, delay);
    }

    public void FlyHome(float delay) => Fly(Transform.Position, delay);

    /// <summary>Turns to its edge, and on from its other edge.</summary>
    private void Turn(float delay, Action atEdge) =>
        Body.TurnTo(new Vector3(0, 90, 0), HalfTurnSeconds).Ease(Ease.InSine).Delay(delay).OnComplete(() =>
        {
            atEdge();
            Body.LocalAngles = new Vector3(0, -90, 0);
            Body.TurnTo(Vector3.Zero, HalfTurnSeconds).Ease(Ease.OutSine);
        });

    private void Fly(Vector3 end, float delay) =>
        Tween.Call(delay, () =>
        {
            var start = Body.Position;
            Body.FollowPath([new Vector3(start.X + 0.1f * (end.X - start.X), start.Y + 0.5f * (end.Y - start.Y), end.Z), end], FlySeconds);
        }).On(this);

    private void Fill(Grant grant)
    {
        Grant = grant;
        QuantityLabel.Text = "x" + StringUtils.FormatNumber(grant.GrantAmount);
        ServiceLocator.UI.SetIcon(IconContainer, grant).WrapErrors();
    }

    private void ShowFace(bool isRevealed)
    {
        HiddenState.SetActive(!isRevealed);
        RevealedState.SetActive(isRevealed);
    }

    private void OnClick() => _containingDialog.OnCardTapped(this);
}

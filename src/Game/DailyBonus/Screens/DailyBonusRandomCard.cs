using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the daily cards. It has animations for turning, for being picked and for shuffling.</summary>
public sealed class DailyBonusRandomCard : Component, IRewardView
{
    private const float HalfTurnSeconds = 0.15f;
    private const float FlySeconds = 0.25f;
    private const float PickedScale = 1.5f;

    /// <summary>The part that turns and moves. The card's own position doesn't change.</summary>
    public RectTransform Body = null!;
    public SceneObject HiddenState = null!;
    public SceneObject RevealedState = null!;
    public SceneObject SelectedState = null!;
    public Particles RevealPFX = null!;
    public TextLabel QuantityLabel = null!;
    public RectTransform IconContainer = null!;

    private DailyBonusRandomCardsDialog _containingDialog = null!;

    /// <summary>The index of the card in the dialog.</summary>
    public int Index { get; private set; }

    public Grant? Grant { get; private set; }

    public void Init(DailyBonusRandomCardsDialog dialog, int index)
    {
        (_containingDialog, Index) = (dialog, index);
        SelectedState.SetActive(false);
        ShowFace(isRevealed: false);
    }

    /// <summary>Shows a card that was turned earlier, without animation.</summary>
    public void RevealAtOnce(Grant grant, bool isPicked)
    {
        Fill(grant);
        ShowFace(isRevealed: true);
        SelectedState.SetActive(isPicked);
    }

    /// <summary>Turns the card face up. The card that the player has picked moves to the front.</summary>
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

    /// <summary>Moves the card onto the pile, along a curve.</summary>
    public void FlyTo(Vector3 pile, float delay)
    {
        SceneObject.MoveToFront();
        Fly(pile, delay);
    }

    public void FlyHome(float delay) => Fly(Transform.Position, delay);

    /// <summary>Turns the card in two halves: until only its edge is visible, and then on from the opposite edge.</summary>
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

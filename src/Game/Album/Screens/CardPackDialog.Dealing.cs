using System.Numerics;
using System.Text.Json;
using Studio.Engine;

namespace Studio.Game;

// The cards of a pack: out of it, over, and what is there twice into the stars.
public sealed partial class CardPackDialog
{
    private const float FlySeconds = 1;
    private const float FlyStep = 0.5f;
    private const float HurrySeconds = 0.25f;
    private const float LeaveSeconds = 0.5f;
    private const float LeaveStep = 0.25f;

    private async Task Deal()
    {
        TapHint.SetActive(false);
        Animator.Play("open");
        int count = Math.Min(_cards.Count, CardPackSingle.Count);
        for (int i = 0; i < count; i++)
        {
            if (ET.Get(_cards[i].GrantSubjectId)?.Components?.AlbumCard is { } card)
            {
                CardPackSingle[i].DisplayInPackOpen(card, isNew: !IsDuplicate(_cards[i]));
            }

            CardPackSingle[i].CardContainer.SetActive(false);
            CardPackSingle[i].SceneObject.SetActive(true);
        }

        await Pause(1);
        for (int i = 0; i < count; i++)
        {
            var card = CardPackSingle[i].CardContainer;
            card.SetActive(true);
            card.Transform.Position = FromTarget.Transform.Position;
            card.Transform.MoveTo(Vector2.Zero, FlySeconds).Ease(Ease.OutBack).Delay(i * FlyStep);
            Tween.Call(i * FlyStep, () => ServiceLocator.Sound.PlayClip("AlbumDrawCard")).On(card);
            CardPackSingle[i].StartFlipping(Pause(i * FlyStep + FlySeconds)).WrapErrors();
        }

        await Pause(count);
        if (_hurry.Task.IsCompleted)
        {
            await BringAtOnce(count);
        }

        CardPack.FadeTo(0, 0.5f);
        await Pause(1);
        await TurnDuplicatesIntoStars(count);
        ShowWayOn();
    }

    /// <summary>Lets so many seconds pass, or fewer when the player taps again.</summary>
    private Task Pause(double seconds) => WhileOpen(Task.WhenAny(GameApp.Current.Waits.Seconds(seconds), _hurry.Task));

    private async Task BringAtOnce(int count)
    {
        foreach (var view in CardPackSingle.Take(count))
        {
            view.CardContainer.KillTweens();
            view.CardContainer.Transform.MoveTo(Vector2.Zero, HurrySeconds).Ease(Ease.OutCubic);
        }

        await Wait(HurrySeconds);
    }

    private static bool IsDuplicate(Grant card) =>
        !string.IsNullOrEmpty(card.MetaData) && JsonSerializer.Deserialize<AlbumEventManager.AlbumCardGrantMetaData>(card.MetaData)!.IsDuplicate;

    private async Task TurnDuplicatesIntoStars(int count)
    {
        int[] duplicates = [.. Enumerable.Range(0, count).Where(i => IsDuplicate(_cards[i]))];
        DuplicatedStars.SetActive(duplicates.Length > 0);
        for (int i = 0; i < duplicates.Length; i++)
        {
            var card = CardPackSingle[duplicates[i]].CardContainer;
            int stars = AlbumCardDraw.StarsOf(_cards[duplicates[i]].GrantSubjectId);
            float delay = i * LeaveStep;
            var place = card.Transform.AnchoredPosition;
            card.Transform.Position = DuplicatedTarget.Transform.Position;
            var target = card.Transform.AnchoredPosition;
            card.Transform.AnchoredPosition = place;
            card.Transform.MoveTo(target, LeaveSeconds).Ease(Ease.OutBack).Delay(delay);
            card.Transform.ScaleTo(0, LeaveSeconds).Delay(delay + LeaveStep);
            Tween.Call(delay, () => ServiceLocator.Sound.PlayClip("AlbumDuplicate")).On(card);
            Tween.Call(delay + LeaveStep + LeaveSeconds, () => AddStars(stars)).On(SceneObject);
        }

        await Pause(duplicates.Length * LeaveSeconds);
    }

    private void AddStars(int stars)
    {
        _stars += stars;
        StarsAmountText.Text = $"{_stars}";
        DuplicatedStars.Transform.KillTweens();
        DuplicatedStars.Transform.SafeSetScale(1);
        DuplicatedStars.Transform.PunchScale(0.3f, 0.3f, vibrato: 1);
    }

    /// <summary>After the album's first pack the way on leads into the album.</summary>
    private void ShowWayOn()
    {
        bool leadsToAlbum = EnableGoToAlbumButton && Parameters.LastPackInRow && Parameters.Opened.NewlyCompletedSubcategoryIndexes.Count == 0
            && LobbyScreenView.Current is { AlbumTabButton.IsActive: false };
        if (leadsToAlbum)
        {
            EnableGoToAlbumButton = false;
        }

        var button = leadsToAlbum ? GoToAlbumButton : ContinueButton;
        button.Alpha = 0;
        button.SceneObject.SetActive(true);
        button.FadeTo(1, 0.5f);
    }
}

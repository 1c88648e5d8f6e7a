/*
 * Runs the timed sequence that follows the opening of a pack. OpenPack starts Deal once, after
 * Show has sorted _cards and set _stars, and Deal awaits the stages in turn: layout, flight,
 * continue button, turning, title and stars. The methods work by index, so _cards[i], Places[i]
 * and Glories[i] belong together. Tweens run beside the sequence without being awaited, and Wait
 * calls built from the same constants keep the two in step.
 */
using System.Numerics;
using System.Text.Json;
using Studio.Engine;

namespace Studio.Game;

// Opens the pack: its cards fly to their places and turn over, and duplicates become stars.
public sealed partial class CardPackDialog
{
    private const float OpenSeconds = 0.28f;
    private const float FlySeconds = 0.32f;
    /// <summary>
    /// The Step constants are the delays between the starts of neighbouring items, so their
    /// animations overlap.
    /// </summary>
    private const float FlyStep = 0.04f;
    private const float TurnSeconds = 0.34f;
    private const float TurnStep = 0.12f;
    private const float ThrillSeconds = 0.45f;
    private const float StarSeconds = 0.5f;
    private const float StarStep = 0.06f;

    /// <summary>
    /// Space between cards, which stays the same at every card scale.
    /// </summary>
    private const float Gap = 28;
    private const float LargestScale = 1.5f;

    /// <summary>New cards with at least this many stars are celebrated.</summary>
    private const int GreatStars = 5;

    /// <summary>The number of cards in each row, by the total number of cards.</summary>
    private static readonly int[][] _rows = [[], [1], [2], [2, 1], [2, 2], [3, 2], [3, 3]];

    private async Task Deal()
    {
        Animator.Play("open");
        TitleText.SceneObject.SetActive(false);
        int count = Math.Min(_cards.Count, Places.Count);
        LayOut(count);
        await Wait(OpenSeconds);
        Flash.SetActive(true);
        Burst.Play();
        for (int i = 0; i < count; i++)
        {
            FlyToPlace(Places[i].Card.CardContainer, i * FlyStep);
        }

        // Outlasts the last flight by one step. With 6 cards the last starts after 0.20 s and
        // lands at 0.52 s, while this waits 0.56 s.
        await Wait(FlySeconds + count * FlyStep);
        // The player can continue while the cards are still turning.
        ShowWayOn();
        List<Task> turns = [];
        for (int i = 0; i < count; i++)
        {
            // The task is collected rather than awaited, so the next card starts 0.12 s later
            // while this one still turns. A celebrated card can finish after the cards that follow
            // it, so all tasks are awaited below.
            turns.Add(TurnOver(i));
            await Wait(TurnStep);
        }

        await Task.WhenAll(turns);
        Announce(_cards.Count(card => !IsDuplicate(card)));
        await TurnDuplicatesIntoStars(count);
    }

    /// <summary>Places the cards in rows, as large as space allows.</summary>
    private void LayOut(int count)
    {
        // The count must be from 1 to 6: the table ends at 6, and Max needs at least one row.
        int[] rows = _rows[count];
        var card = Places[0].Transform.Size;
        var room = Table.Size;
        int widest = rows.Max();
        // Takes the tighter of width and height, capped at LargestScale. Gaps are subtracted first
        // because they don't scale. For 5 cards (rows of 3 and 2) of 200 x 300 on a table of 900 x
        // 700, width allows 844 / 600 = 1.41 and height 672 / 600 = 1.12, so the scale is 1.12.
        float scale = Math.Min(
            LargestScale,
            Math.Min((room.X - (widest - 1) * Gap) / (widest * card.X), (room.Y - (rows.Length - 1) * Gap) / (rows.Length * card.Y)));
        var step = card * scale + new Vector2(Gap);
        int next = 0;
        for (int row = 0; row < rows.Length; row++)
        {
            for (int i = 0; i < rows[row]; i++)
            {
                var place = Places[next];
                // Centres each row by itself, and the rows as a block, around zero. A row of 3
                // lies at -1, 0 and 1 steps, a row of 2 at -0.5 and 0.5. Of two rows, the first
                // gets y = 0.5 steps and the second -0.5.
                place.Transform.AnchoredPosition = new(step.X * (i - (rows[row] - 1) / 2f), step.Y * ((rows.Length - 1) / 2f - row));
                place.Transform.SafeSetScale(scale);
                // A card without an album component leaves its place hidden, as Show left it. The
                // index still advances, so cards and places stay paired.
                if (ET.Get(_cards[next].GrantSubjectId)?.Components?.AlbumCard is { } shown)
                {
                    place.Lay(shown, isNew: !IsDuplicate(_cards[next]));
                }

                next++;
            }
        }
    }

    private void FlyToPlace(SceneObject card, float delay)
    {
        card.SetActive(true);
        // All cards take their small, tilted start pose at the pack at once, and only the tweens
        // are delayed. They end at zero, the rest position within the card's own place, so no
        // target has to be passed in.
        card.Transform.Position = FromTarget.Transform.Position;
        card.Transform.SafeSetScale(0.3f);
        card.Transform.LocalAngles = new(0, 0, -40);
        card.Transform.MoveTo(Vector2.Zero, FlySeconds).Ease(Ease.OutBack).Delay(delay);
        card.Transform.ScaleTo(1, FlySeconds).Ease(Ease.OutQuad).Delay(delay);
        card.Transform.TurnTo(0, FlySeconds).Ease(Ease.OutBack).Delay(delay);
        Tween.Call(delay, () => ServiceLocator.Sound.PlayClip("AlbumDrawCard")).On(card);
    }

    /// <summary>Turns a card over, after a pause for suspense if it is a new card that is celebrated.</summary>
    private async Task TurnOver(int index)
    {
        var (place, card) = (Places[index], _cards[index]);
        bool isNew = !IsDuplicate(card);
        bool isGreat = isNew && AlbumCardDraw.StarsOf(card.GrantSubjectId) >= GreatStars;
        // Already complete for ordinary cards, so only celebrated ones are held back before the
        // flip.
        var thrill = Task.CompletedTask;
        if (isGreat)
        {
            place.SceneObject.MoveToFront();
            // Copies what LayOut computed, because position and scale depend on the number of
            // cards.
            Glories[index].AnchoredPosition = place.Transform.AnchoredPosition;
            Glories[index].LocalScale = place.Transform.LocalScale;
            Glories[index].SceneObject.SetActive(true);
            place.Card.CardContainer.Transform.Shake(9, ThrillSeconds, vibrato: 14);
            thrill = Wait(ThrillSeconds);
        }

        await place.Card.StartFlipping(thrill);
        // Splits the turn so that the effects start halfway. After StartFlipping returns, an
        // ordinary card takes 0.34 s and a celebrated one 0.79 s.
        await Wait(TurnSeconds / 2);
        if (isNew)
        {
            place.Burst.Play();
        }

        if (isGreat)
        {
            ServiceLocator.Sound.PlayClip("StarAppear");
            Confetti.Play();
            await Wait(ThrillSeconds);
        }

        await Wait(TurnSeconds / 2);
    }

    /// <summary>
    /// A card without metadata counts as new. The JSON is parsed again on each call, and Show
    /// relies on the same test when it sorts the cards.
    /// </summary>
    private static bool IsDuplicate(Grant card) =>
        !string.IsNullOrEmpty(card.MetaData) && JsonSerializer.Deserialize<AlbumEventManager.AlbumCardGrantMetaData>(card.MetaData)!.IsDuplicate;

    /// <summary>
    /// Reuses the title that Deal hid while it still showed the pack's name. Zero, one and several
    /// new cards each have their own text.
    /// </summary>
    private void Announce(int newCards)
    {
        TitleText.Text = newCards == 0 ? Loc.alize("album_only_stars")
            : Loc.alize(newCards == 1 ? "album_new_cards_singular" : "album_new_cards", "num", StringUtils.FormatNumber(newCards));
        TitleText.SceneObject.SetActive(true);
        TitleText.SceneObject.GetComponent<ClipPlayer>()!.Play("pop-in");
    }

    private async Task TurnDuplicatesIntoStars(int count)
    {
        int[] duplicates = [.. Enumerable.Range(0, count).Where(i => IsDuplicate(_cards[i]))];
        if (duplicates.Length == 0)
        {
            return;
        }

        DuplicatedStars.SetActive(true);
        DuplicatedStars.Transform.SafeSetScale(0);
        DuplicatedStars.Transform.ScaleTo(1, StarSeconds / 2).Ease(Ease.OutBack);
        await Wait(StarSeconds / 2);
        foreach (int i in duplicates)
        {
            int stars = AlbumCardDraw.StarsOf(_cards[i].GrantSubjectId);
            Places[i].GiveStars();
            ServiceLocator.Sound.PlayClip("AlbumDuplicate");
            for (int star = 0; star < stars; star++)
            {
                FlyToCounter(Places[i].Known.Transform, star * StarStep);
            }

            await Wait(StarSeconds / 2);
        }

        // Together with the last wait in the loop this leaves 0.75 s for the last duplicate. That
        // covers five stars: the fifth leaves after 0.24 s and lands at 0.74 s.
        await Wait(StarSeconds);
    }

    private void FlyToCounter(RectTransform from, float delay)
    {
        var star = StarTemplate.Clone(StarTemplate.Parent);
        star.Transform.Position = from.Position;
        star.SetActive(true);
        star.Transform.SafeSetScale(0);
        star.Transform.ScaleTo(1, StarSeconds / 3).Ease(Ease.OutBack).Delay(delay);
        // The star is counted only when it lands, so the counter climbs one by one from
        // StarsBefore.
        star.Transform.MoveWorldTo(DuplicatedTarget.Transform.Position, StarSeconds).Ease(Ease.InBack).Delay(delay).OnComplete(() =>
        {
            star.Destroy();
            AddStar();
        });
    }

    private void AddStar()
    {
        StarsAmountText.Text = StringUtils.FormatNumber(++_stars);
        // Stars can land 0.06 s apart while a punch lasts 0.2 s. Stopping the old tween and
        // restoring scale 1 keeps each punch from starting at a distorted size.
        DuplicatedStars.Transform.KillTweens();
        DuplicatedStars.Transform.SafeSetScale(1);
        DuplicatedStars.Transform.PunchScale(0.16f, 0.2f, vibrato: 1);
    }

    /// <summary>Shows the button to continue. After the album's first pack it opens the album.</summary>
    private void ShowWayOn()
    {
        // A completed page rules out the album button, because only the continue button leads on
        // to the page rewards.
        bool leadsToAlbum = EnableGoToAlbumButton && Parameters.LastPackInRow && Parameters.Opened.NewlyCompletedSubcategoryIndexes.Count == 0
            && LobbyScreenView.Current is { AlbumTabButton.IsActive: false };
        if (leadsToAlbum)
        {
            // Cleared as soon as the button is offered, so later packs show the normal one until
            // the hint is set again.
            EnableGoToAlbumButton = false;
        }

        var button = leadsToAlbum ? GoToAlbumButton : ContinueButton;
        button.Alpha = 0;
        button.SceneObject.SetActive(true);
        button.FadeTo(1, 0.2f);
        button.Transform.SafeSetScale(0.7f);
        button.Transform.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
    }
}

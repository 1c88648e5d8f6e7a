namespace Studio.Game;

/// <summary>Checks that piggy banks can be filled, can be opened by the time they are full, and have a price.</summary>
public sealed class PiggyBanks : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let bank = template.Components.PiggyBank
        where bank is not null
            && !(bank.AmountPerFill > 0 && bank.PurchaseAmount > 0 && bank.PurchaseAmount <= bank.FillAmount && bank.ResourceEtid > 0 && bank.IapEtid > 0)
        select Problem(content, template, "A piggy bank needs a resource_etid, an iap_etid, an amount_per_fill, and a purchase_amount of at most fill_amount", "components", "piggy_bank");
}

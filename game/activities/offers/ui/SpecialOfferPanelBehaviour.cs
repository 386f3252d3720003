/*
 * Shows one special offer in a popup whose inner content is built from a template chosen by the
 * offer's TemplateGraphicId. Setup takes the offer it is given or the manager's current one, then
 * either reuses the content in place or asks Resources for a template, and OnTemplateLoaded builds
 * that and passes the offer on. Without an offer the popup is emptied and hidden.
 * _currentBehaviour and _currentTemplateId describe the content in place, and ClearContent resets
 * both.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>One offer, over the world that goes on behind it.</summary>
public sealed class SpecialOfferPanelBehaviour : PopableObject
{
    /// <summary>The area that holds the content.</summary>
    internal readonly SceneObject TemplatePanel = new SceneObject("Content").Fill();

    private SpecialOffer? _forcedSpecialOffer;
    internal SpecialOffer? _specialOffer;
    private SpecialOfferTemplateBehaviour? _currentBehaviour;
    private int _currentTemplateId;

    /// <summary>The one that is shown.</summary>
    internal SpecialOffer? Offer => _specialOffer;

    private SpecialOfferPanelBehaviour() => (IsTopBarVisible, IsBottomMenuVisible) = (false, false);

    public static SceneObject Create()
    {
        var popup = new SpecialOfferPanelBehaviour();
        var dusk = new SceneObject("Behind");
        var page = Look.Popup("Special Offer", popup,
            dusk.Fill(),
            SkyLamp.Moon(230, "#FFE8B4", 530).At(Anchor.Top, 0, -300),
            popup.TemplatePanel);
        // RestingDusk needs the page's CanvasGroup, so the empty object goes into the page first,
        // behind the rest, and is filled here.
        dusk.Add(new RestingDusk(page.Get<CanvasGroup>()!).Create(popup.OnClickExitButton));
        return page;
    }

    /// <param name="parameter">An offer; otherwise the one that is passing.</param>
    public override void Setup(object? parameter)
    {
        _forcedSpecialOffer = parameter as SpecialOffer;
        _specialOffer = _forcedSpecialOffer ?? GameManager.SpecialOffersManager.GetCurrentOffer();
        if (_specialOffer == null)
        {
            ClearContent();
            GameMaster.PopupManager.Hide(PopAbleType.FlashSalePopup);
        }
        else if (_currentBehaviour != null && _currentTemplateId == _specialOffer.TemplateGraphicId)
        {
            // Same template as before, so nothing is loaded; only the new offer is put in.
            TemplatePanel.SetActive(true);
            _currentBehaviour.Setup(_specialOffer);
        }
        else
        {
            ClearContent();
            Resources.LoadSpecialOfferTemplate(_specialOffer.TemplateGraphicId, OnTemplateLoaded, this);
        }
    }

    public void OnTemplateLoaded(Template? template)
    {
        // Cleared again because two loads can end one after the other, and their contents would
        // otherwise pile up.
        ClearContent();
        // By now the popup may be destroyed, or a later Setup may have found no offer.
        if (IsDestroyed || _specialOffer is not { } offer)
            return;
        if (template == null)
        {
            Log.Error("Can't load special offer by id: " + offer.TemplateGraphicId);
            return;
        }

        var content = template();
        _currentBehaviour = content.Get<SpecialOfferTemplateBehaviour>();
        if (_currentBehaviour == null)
        {
            Log.Error("Can't instantiate special offer by id: " + offer.TemplateGraphicId);
            return;
        }

        TemplatePanel.Add(content);
        TemplatePanel.SetActive(true);
        // Set only once the content is usable. After a failed load it stays 0 and the behaviour
        // null, so the next Setup loads again.
        _currentTemplateId = offer.TemplateGraphicId;
        _currentBehaviour.Setup(offer);
    }

    /// <summary>Evening light from behind the balloons.</summary>
    private void ClearContent()
    {
        TemplatePanel.SetActive(false);
        TemplatePanel.DestroyChildren();
        (_currentBehaviour, _currentTemplateId) = (null, 0);
    }
}

using SkiaSharp;

namespace Tarvello;

/// <summary>One offer, over the world that goes on behind it.</summary>
public sealed class SpecialOfferPanelBehaviour : PopableObject
{
    /// <summary>The area that holds the content.</summary>
    internal readonly SceneObject TemplatePanel = new SceneObject("Content").Fill();

    private SpecialOffer? _forcedSpecialOffer;
    private SpecialOffer? _specialOffer;
    private SpecialOfferTemplateBehaviour? _currentBehaviour;
    private int _currentTemplateId;

    private SpecialOfferPanelBehaviour() => (IsTopBarVisible, IsBottomMenuVisible) = (false, false);

    public static SceneObject Create()
    {
        var popup = new SpecialOfferPanelBehaviour();
        var dusk = new SceneObject("Behind");
        var page = Look.Popup("Special Offer", popup,
            dusk.Fill(),
            new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Cached("Offer glow", bounds, DrawGlow)) { CatchesPointer = false }).Size(1100, 1100).At(Anchor.Top, 0, 110),
            new Rays(SKColor.Parse("#FFD9A8").WithAlpha(0x70), 18, secondsPerTurn: 60, softness: 0.12f).Create().Size(1500, 1500).At(Anchor.Top, 0, 310).PivotAt(0.5f, 0.5f),
            popup.TemplatePanel);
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
        ClearContent();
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
        _currentTemplateId = offer.TemplateGraphicId;
        _currentBehaviour.Setup(offer);
    }

    /// <summary>Evening light from behind the balloons.</summary>
    private static void DrawGlow(SKCanvas canvas, SKSize size)
    {
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2,
                [SKColor.Parse("#FFE0A0").WithAlpha(0xD0), SKColor.Parse("#FFA878").WithAlpha(0x80), SKColor.Parse("#E070A0").WithAlpha(0x38), SKColor.Parse("#A050C0").WithAlpha(0)], [0, 0.3f, 0.62f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), light);
    }

    private void ClearContent()
    {
        TemplatePanel.SetActive(false);
        TemplatePanel.DestroyChildren();
        (_currentBehaviour, _currentTemplateId) = (null, 0);
    }
}

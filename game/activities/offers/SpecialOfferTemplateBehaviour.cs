/*
 * Declares two component types whose bodies add no members.
 */
namespace Tarvello;

public sealed class SpecialOfferTemplateBehaviour : Component;

public sealed class SpecialOfferBadgeTemplateBehaviour : Component;

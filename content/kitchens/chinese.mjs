// The Chinese for each name in the kitchens' files.
export default {
  // Bakery
  'Pancakes': '松饼', 'Coffee': '咖啡', 'Syrup': '糖浆', 'Croissant': '牛角包', 'Doughnut': '甜甜圈',
  'Pancakes with syrup': '糖浆松饼', 'Croissant with syrup': '糖浆牛角包', 'Doughnut with syrup': '糖浆甜甜圈',
  'Pancake pans': '松饼锅', 'Plates': '餐盘', 'Coffee machine': '咖啡机', 'Baking oven': '面包烤箱', 'Fryer': '油炸锅', 'Glazing rack': '淋酱架',
  // Pizzeria
  'Pizza': '披萨', 'Lemonade': '柠檬水', 'Cheese': '奶酪', 'Olives': '橄榄', 'Potato wedges': '薯角',
  'Tomato pizza': '番茄披萨', 'Cheese pizza': '奶酪披萨', 'Olive pizza': '橄榄披萨', 'Pizza with everything': '全料披萨',
  'Pizza boards': '披萨板', 'Stone ovens': '石窑', 'Warming shelf': '保温架', 'Lemonade fountain': '柠檬水机', 'Baskets': '餐篮', 'Draining rack': '沥油架',
  // Sushi
  'Bamboo leaf': '竹叶', 'Rice': '米饭', 'Green tea': '绿茶', 'Salmon': '三文鱼', 'Tuna': '金枪鱼', 'Roe': '鱼籽',
  'Rice bites': '小饭团', 'Salmon sushi': '三文鱼寿司', 'Tuna sushi': '金枪鱼寿司', 'Salmon sushi with roe': '鱼籽三文鱼寿司', 'Tuna sushi with roe': '鱼籽金枪鱼寿司',
  'Sushi boards': '寿司板', 'Rice cooker': '电饭煲', 'Tea kettle': '茶壶', 'Fish knife': '鱼生刀', 'Salmon tray': '三文鱼盘', 'Tuna tray': '金枪鱼盘', 'Roe chiller': '鱼籽冰盒',
  // Gelato
  'Mint cone': '薄荷甜筒', 'Sprinkles': '彩糖粒', 'Orange lolly': '橙子冰棒', 'Cream': '奶油', 'Strawberries': '草莓', 'Berry lolly': '莓果冰棒',
  'Cone with sprinkles': '彩糖甜筒', 'Cone with cream': '奶油甜筒', 'Party cone': '派对甜筒', 'Strawberry cone': '草莓甜筒', 'Strawberries and cream': '草莓奶油杯',
  'Gelato machine': '冰淇淋机', 'Freezer': '冰柜', 'Lolly box': '冰棒盒', 'Cream whisk': '奶油打发器', 'Fruit basket': '水果篮', 'Fruit bowls': '水果碗', 'Lolly stand': '冰棒架',
  // Grill
  'Steak': '牛排', 'Milkshake': '奶昔', 'Wafer straws': '威化卷', 'Skewers': '烤串', 'Onion rings': '洋葱圈', 'Chilli': '辣椒',
  'Milkshake with a wafer': '威化奶昔', 'Skewer': '烤串', 'Steak with onions': '洋葱牛排', 'Hot skewer': '香辣烤串',
  'Steak grill': '牛排烤架', 'Shake mixer': '奶昔机', 'Charcoal grill': '炭烤架', 'Onion pan': '洋葱锅', 'Onion tray': '洋葱盘',
  // Breakfast
  'Waffles': '华夫饼', 'Jam': '果酱', 'Toast': '吐司', 'Fried egg': '煎蛋', 'Honey': '蜂蜜', 'Bacon': '培根',
  'Waffle': '华夫饼', 'Waffle with jam': '果酱华夫饼', 'Toast with jam': '果酱吐司', 'Egg on toast': '煎蛋吐司', 'Waffle with honey': '蜂蜜华夫饼',
  'Bacon on toast': '培根吐司', 'Full breakfast': '全套早餐', 'Orange juice': '橙汁', 'Juice press': '榨汁机',
  'Waffle irons': '华夫饼机', 'Jam jar': '果酱罐', 'Bread slicer': '切片机', 'Toaster': '吐司机', 'Griddle': '铁板', 'Honey jar': '蜂蜜罐',
  // Noodles
  'Noodles': '面条', 'Broth': '高汤', 'Dumplings': '饺子', 'Filling': '馅料', 'Fried buns': '生煎包',
  'Noodle soup': '汤面', 'Fried bun': '生煎包', 'Bubble tea': '珍珠奶茶',
  'Noodle pot': '煮面锅', 'Dough roller': '擀皮机', 'Steamer': '蒸笼', 'Kneader': '和面机', 'Rising basket': '醒面篮', 'Bun pans': '煎包锅', 'Tea shaker': '奶茶机',
  // Cantina
  'Wraps': '卷饼', 'Salsa': '莎莎酱', 'Corn': '玉米', 'Rice bowl': '米饭碗', 'Tacos': '塔可',
  'Wrap': '卷饼', 'Wrap with salsa': '莎莎酱卷饼', 'Corn bowl': '玉米饭', 'Corn taco': '玉米塔可', 'Watermelon juice': '西瓜汁',
  'Wrap boards': '卷饼板', 'Wrap grills': '卷饼烤炉', 'Corn crate': '玉米筐', 'Corn grill': '玉米烤架', 'Taco press': '塔可压饼机', 'Melon press': '西瓜榨汁机',
};
